// The whole client on a host: a shell makes one of these, then lets the stage step.
#pragma once

#include <filesystem>

#include "host/cclientplatform.h"
#include "stage/stage.h"

namespace tableclient {

class Hub;

// One at a time, with an installed host and a stage. Where one of these is missing the log says so, and there
// are no tables. At the end the three may go in any order, but none of them inside a call from the client.
class TableClient {
 public:
  // The package folder holds src/ and res/. The seed feeds every random choice.
  TableClient(const std::filesystem::path& aiPackage, std::uint32_t aiSeed);
  ~TableClient();
  TableClient(const TableClient&) = delete;
  TableClient& operator=(const TableClient&) = delete;

 private:
  void Start(const std::filesystem::path& aiPackage, std::uint32_t aiSeed);
  void End();

  std::unique_ptr<Hub> miHub;  // none: it could not start, or its stage has gone
  stage::Stage::Task miFrame = 0;
};

}  // namespace tableclient
