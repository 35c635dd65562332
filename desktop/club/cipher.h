// The cipher between the practice club and its host. Both run in one process, so it hides nothing: it makes
// sure that the client has every packet deciphered by its host, as on a phone.
#pragma once

#include <cstdint>
#include <random>
#include <sstream>
#include <string>
#include <string_view>
#include <vector>

namespace tableclient {

// Enciphers and deciphers.
inline std::string Cipher(std::string aiText, std::string_view aiKey) {
  std::seed_seq tSeed(aiKey.begin(), aiKey.end());
  std::mt19937 tStream(tSeed);
  for (char& tByte : aiText) tByte = static_cast<char>(tByte ^ (tStream() & 0xff));
  return aiText;
}

// At pineapple the own cards, then the ids of user, room and hand, are ciphered once more inside a packet.
inline std::string CipherNumbers(const std::vector<std::int64_t>& aiNumbers, std::string_view aiKey) {
  std::string tText;
  for (const std::int64_t tNumber : aiNumbers) tText += std::to_string(tNumber) + ' ';
  return Cipher(std::move(tText), aiKey);
}
inline std::vector<std::int64_t> DecipherNumbers(const std::string& aiBytes, std::string_view aiKey) {
  std::istringstream tText(Cipher(aiBytes, aiKey));
  std::vector<std::int64_t> tNumbers;
  for (std::int64_t tNumber = 0; tText >> tNumber;) tNumbers.push_back(tNumber);
  return tNumbers;
}

}  // namespace tableclient
