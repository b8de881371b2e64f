#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

#include "core/engine.h"
#include "engine/scene/component.h"

namespace Zeph {

/// Binds cue sheets, so that their cues can be played, and remembers for whom. A sheet is known by its bare file
/// name; a binding answers whether it is bound by this call, and one that failed may be tried again.
class AppSoundBankRegistry : public Component {
 public:
  /// What the sheet is bound for. Nothing is bound for NONE.
  enum class BIND_TYPE { NONE = 0, MAIN_SCENE = 1, TEMP = 2 };

  std::string strDpBusSetting = "DspBusSetting_0";

  /// Reads the sound configuration, through which all sound goes.
  void Initialize(const std::string& acfFilePath);
  /// Each cue keeps its own volume from then on.
  void RemoveSoundConfigFile();

  /// The file lies in the media folder.
  bool AddCueSheetFile(const std::string& fileName, BIND_TYPE bindType);
  /// Takes the name of the wave bank, which has to exist as well.
  bool AddStreamingFile(const std::string& fileName, BIND_TYPE bindType);
  /// Takes a full path. A wave bank beside the sheet is bound with it.
  bool AddBuiltInFile(const std::string& fileName, BIND_TYPE bindType);
  /// The same; the path may also be that of the wave bank. One that lies elsewhere is named.
  bool AddCueSheet(const std::string& fileName, BIND_TYPE bindType, const std::filesystem::path& bank = {});

  void RemoveCueSheetFile(const std::string& name, BIND_TYPE bindType);
  void RemoveCueSheetFile(BIND_TYPE bindType);
  /// Lets go of all that came through this registry, the sound configuration too.
  void ResetBind();

 protected:
  void OnDestroy() override { ResetBind(); }

 private:
  bool Bind(const std::string& name, BIND_TYPE bindType, const std::filesystem::path& sheet,
            const std::filesystem::path& bank);

  std::map<BIND_TYPE, std::vector<std::string>> bindList;
  bool hasSoundConfig = false;
};

}  // namespace Zeph
