#pragma once

#include <string>

/// Where a partner's large figure lies.
namespace Zeph::Model::PersonaData {

/// The bundle of a pose; empty for an unknown title.
std::string GetTemplatePath(int ipId, const std::string& poseName);
/// The file that says where the figure of a bundle stands.
std::string GetOffsetPath(const std::string& bundlePath);

}  // namespace Zeph::Model::PersonaData
