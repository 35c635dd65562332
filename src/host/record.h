// Reads values out of host records, whose numbers may come as texts and whose keys may be missing.
#pragma once

#include <string_view>

#include "host/cclientplatform.h"

namespace tableclient {

std::optional<double> RecordNumber(const HostRecord& aiRecord, std::string_view aiKey);
std::int64_t RecordInteger(const HostRecord& aiRecord, std::string_view aiKey, std::int64_t aiOtherwise = 0);
std::string RecordText(const HostRecord& aiRecord, std::string_view aiKey);

// The same for what a named callback was given. ArgumentInteger({tText}, 0) reads any text as a number.
std::int64_t ArgumentInteger(const HostArguments& aiArguments, std::size_t aiIndex);
std::string ArgumentText(const HostArguments& aiArguments, std::size_t aiIndex);  // "" for a double or a list

}  // namespace tableclient
