#include "scenario/novel_share_data_args.h"

#include <charconv>

#include "core/json/utility_json.h"
#include "data/records/json.h"
#include "net/connect_container.h"

namespace Zeph::Novel {
namespace {

using nlohmann::json;

std::vector<int> Numbers(const json& value) {
  std::vector<int> numbers;
  if (!value.is_array()) return {UtilityJson::ChangeIntItem(value)};
  for (const json& one : value) numbers.push_back(UtilityJson::ChangeIntItem(one));
  return numbers;
}

std::string Text(const json& value) { return value.is_string() ? value.get<std::string>() : value.dump(); }

}  // namespace

void NovelShareDataArgs::SetData(const std::any& answer) {
  const json& data = AnswerAs<json>(answer);
  const auto part = [&](const char* name) { return data.is_object() && data.contains(name) ? data[name] : json(); };

  token = part("token").is_null() ? "" : Text(part("token"));
  if (stage_id.empty() && !part("stage_id").is_null()) stage_id = Text(part("stage_id"));
  master_data.clear();
  if (part("master_data").is_array()) master_data = part("master_data").get<std::vector<m_Novel_Select_Member>>();
  selection.clear();
  for (const json& question : part("selection")) selection.push_back(Numbers(question));
  if (!part("jump_selection").is_null()) jump_selection = Numbers(part("jump_selection"));
  resources.clear();
  const json listed = part("resources");
  if (!listed.is_array()) return;
  for (const json& each : listed) {
    resources.push_back({static_cast<ResourceCategory>(UtilityJson::ChangeIntItem(each.value("category", json()))),
                         each.value("storage", ""), each.value("name", "")});
  }
}

int FirstStage(const std::string& stageId) {
  int first = 0;
  std::from_chars(stageId.data(), stageId.data() + stageId.size(), first);
  return first;
}

}  // namespace Zeph::Novel
