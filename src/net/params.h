#pragma once

#include <memory>
#include <nlohmann/json_fwd.hpp>
#include <string>

namespace Zeph {

/// Named values of a request, each whatever JSON can hold. Include "engine/store/json.h" to fill or read them;
/// passing them on doesn't need it.
class Params {
 public:
  Params();
  Params(const Params& other);
  Params(Params&& other) noexcept;
  Params& operator=(Params other) noexcept;
  ~Params();

  nlohmann::json& operator[](const std::string& name);
  bool Contains(const std::string& name) const;
  bool IsEmpty() const;
  /// All of them, as one object.
  const nlohmann::json& Object() const { return *object; }

 private:
  std::unique_ptr<nlohmann::json> object;
};

}  // namespace Zeph
