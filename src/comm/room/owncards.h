// The own cards arrive ciphered, and every record of the room repeats them: the host deciphers each byte
// string once, as long as it is among the last ones seen.
#pragma once

#include <cstddef>
#include <cstdint>
#include <deque>
#include <string>
#include <vector>

#include <google/protobuf/repeated_field.h>

class owncards {
 public:
  explicit owncards(std::size_t aiCacheSize) : miCacheSize(aiCacheSize) {}

  // The numbers of all byte strings in a row: the cards, and behind them in newer servers' records the own
  // user's, the room's and the hand's id. Empty when the host can't read them.
  std::vector<std::int64_t> Decipher(const google::protobuf::RepeatedPtrField<std::string>& aiBytes);
  static bool IsNewVersion(const std::vector<std::int64_t>& aiNumbers);  // ids are among them

  // Puts the deciphered cards in the place of those that the record shows; further ones stay.
  static void Show(const std::vector<std::int64_t>& aiNumbers,
                   google::protobuf::RepeatedField<std::int32_t>& aiCards);

 private:
  struct Entry {
    std::string byte;
    std::vector<std::int64_t> cards;
  };
  const std::vector<std::int64_t>& CheckSavedCurrentHandsByte(const std::string& aiBytes);

  const std::size_t miCacheSize;
  std::deque<Entry> miCurrentHandsByte;  // the oldest first
};
