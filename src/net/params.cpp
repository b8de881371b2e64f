#include "net/params.h"

#include "engine/store/json.h"

namespace Zeph {

Params::Params() : object(std::make_unique<nlohmann::json>(nlohmann::json::object())) {}
Params::Params(const Params& other) : object(std::make_unique<nlohmann::json>(*other.object)) {}
Params::Params(Params&& other) noexcept = default;
Params& Params::operator=(Params other) noexcept {
  object.swap(other.object);
  return *this;
}
Params::~Params() = default;

nlohmann::json& Params::operator[](const std::string& name) { return (*object)[name]; }
bool Params::Contains(const std::string& name) const { return object->contains(name); }
bool Params::IsEmpty() const { return object->empty(); }

}  // namespace Zeph
