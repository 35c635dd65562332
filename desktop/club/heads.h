// The head pictures of the club's users, with addresses as real ones have. The host finds them in res/.
#pragma once

#include <optional>
#include <string>

namespace tableclient {

// The number counts among those of that gender; a crowd repeats.
std::string GetMemberHeadUrl(int aiGender, int aiNumber);
std::string GetUserHeadUrl();
std::optional<std::string> FindHeadFile(const std::string& aiUrl);  // none for any other address

}  // namespace tableclient
