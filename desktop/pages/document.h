// The desktop has no browser to lay over a web view, so it sets the client's own documents itself: HTML that
// is well-formed XML, of headings, paragraphs, lists, and tables of texts and pictures.
#pragma once

#include <filesystem>
#include <string>

#include "stage/controls.h"

namespace tableclient {

// The web views' opener (stage::WebView::setOpener).
void ShowDocument(stage::WebView& aiView, const std::string& aiFile);

// The same as a page of the host's, over the table.
void OpenDocumentPage(const std::filesystem::path& aiFile);

}  // namespace tableclient
