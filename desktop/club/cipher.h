// The cipher between the practice club and its host. Both run in one process, so it hides nothing: it makes
// sure that the client has every packet deciphered by its host, as on a phone.
#pragma once

#include <random>
#include <string>
#include <string_view>

// Enciphers and deciphers.
inline std::string Cipher(std::string aiText, std::string_view aiKey) {
  std::seed_seq tSeed(aiKey.begin(), aiKey.end());
  std::mt19937 tStream(tSeed);
  for (char& tByte : aiText) tByte = static_cast<char>(tByte ^ (tStream() & 0xff));
  return aiText;
}
