// The head pictures of the club's users, with addresses as real ones have. The host finds them in res/.
#pragma once

#include <optional>
#include <string>

namespace tableclient {

// aiGender: 1 a man, 0 a woman. aiNumber: from 0, among the members of that gender; from 16 on heads repeat.
std::string GetMemberHeadUrl(int aiGender, int aiNumber);
std::string GetUserHeadUrl();
std::optional<std::string> FindHeadFile(const std::string& aiUrl);  // none for any other address

}  // namespace tableclient
