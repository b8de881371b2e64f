#pragma once

#include <string>

/// Where a partner's large figure lies.
namespace Zeph::Model::PersonaData {

/// The bundle of a pose; empty for a title that there isn't.
std::string GetTemplatePath(int ipId, const std::string& poseName);
/// The text that says where the figure stands, by its bundle.
std::string GetOffsetPath(const std::string& bundlePath);

}  // namespace Zeph::Model::PersonaData
