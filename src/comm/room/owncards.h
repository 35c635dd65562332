// The own cards arrive ciphered, again in every record. The host deciphers them. Its last answers are kept;
// given: also an empty one, that it can't read them.
#pragma once

#include <cstddef>
#include <cstdint>
#include <deque>
#include <string>
#include <vector>

#include <google/protobuf/repeated_field.h>

namespace tableclient {

class owncards {
 public:
  explicit owncards(std::size_t aiCacheSize) : miCacheSize(aiCacheSize) {}

  // The numbers of all byte strings in one list: first the cards. With a newer server, the list's last three
  // numbers are the ids of the own user, the room and the hand. Empty when the host can't read them.
  std::vector<std::int64_t> Decipher(const google::protobuf::RepeatedPtrField<std::string>& aiBytes);
  static bool IsNewVersion(const std::vector<std::int64_t>& aiNumbers);  // ids are among them

  // Puts the deciphered cards in the place of those that the record shows; further ones stay.
  static void Show(const std::vector<std::int64_t>& aiNumbers,
                   google::protobuf::RepeatedField<std::int32_t>& aiCards);

  // The numbers of one byte string, valid until the next call.
  const std::vector<std::int64_t>& OptiGetHandCardNum(const std::string& aiBytes);
  struct Saved {
    bool miIsFound = false;  // the host was not asked
    const std::vector<std::int64_t>& miNumbers;
  };
  // Dormant: the same, from the same cache. Given: a new string drops the oldest if there are three or more.
  Saved CheckSavedCurrentHandsByte(const std::string& aiBytes) { return LookUp(aiBytes, 3); }

 private:
  struct Entry {
    std::string byte;
    std::vector<std::int64_t> cards;
  };
  Saved LookUp(const std::string& aiBytes, std::size_t aiMostEntries);

  const std::size_t miCacheSize;
  std::deque<Entry> miCurrentHandsByte;  // the oldest first
};

}  // namespace tableclient
