/*
 * Holds fixed Japanese texts for dialogs: titles, messages and button labels, which the caller
 * puts together. Each is a pointer to a literal that lasts as long as the program, so nobody frees
 * it. Comparing two of them with == compares addresses, not words.
 */
#pragma once

/// Texts that several screens show.
namespace Zeph::MessageConfig {

inline constexpr const char* CONFIRMATION_TITLE = "確認";
inline constexpr const char* NG_WORD_TITLE = "不正な文字列";
inline constexpr const char* INPUT_ERROR_TITLE = "入力エラー";
inline constexpr const char* FILE_ERROR_TITLE = "ファイルエラー";
inline constexpr const char* SAVE_DAMAGE_TITLE = "セーブデータの破損";
inline constexpr const char* COMMON_ERROR_TITLE = "エラー";
inline constexpr const char* NETWORK_ERROR_TITLE = "通信エラー";
// Belongs with OUT_OF_TIME_MESSAGE: both speak of a time outside the event's period, and the
// message adds that the entry can't be chosen.
inline constexpr const char* OUT_OF_TIME_TITLE = "開催期間外";
inline constexpr const char* LARGE_CAPACITY_TRANSMISSION_TITLE = "大容量通信確認";

inline constexpr const char* ANIMATION_SKIP_CONFIRMATION = "演出をスキップしますか？";
inline constexpr const char* GO_TO_TITLE_CONFIRMATION = "タイトルへ移動しますか？";
inline constexpr const char* APP_END_CONFIRMATION = "アプリを終了しますか？";

inline constexpr const char* INPUT_ERROR_MESSAGE = "入力した内容は正しくありません";
inline constexpr const char* NETWORK_ERROR_TEXT = "通信に失敗しました";
// GameManager::GetServerData spells out this same sentence itself, so a new wording here doesn't
// reach its dialog.
inline constexpr const char* NETWORK_DATA_ERROR = "データの取得に失敗しました";
inline constexpr const char* NETWORK_USER_ERROR = "ユーザーデータの取得に失敗しました";
// Close in meaning to INPUT_ERROR_MESSAGE but separate, so changing one leaves the other.
inline constexpr const char* NG_WORD_MESSAGE = "入力内容が正しくありません";
inline constexpr const char* OUT_OF_TIME_MESSAGE = "開催期間外のため選択できません";
/// What this edition doesn't do yet.
inline constexpr const char* NOT_YET_MESSAGE = "準備中です";
inline constexpr const char* DATA_UPDATE_MESSAGE = "データを再取得します";
inline constexpr const char* FULL_DEVICE_MESSAGE = "端末の容量が足りません";

inline constexpr const char* PUSH_CONFIRMATION_TITLE = "Push通知確認";
inline constexpr const char* PUSH_CONFIRMATION_MSG = "プッシュ通知を許可しますか";

inline constexpr const char* BUTTON_OK = "OK";
inline constexpr const char* BUTTON_RETRY = "リトライ";
inline constexpr const char* BUTTON_GO_TO_TITLE = "タイトルへ";
// Says "back to the title", where BUTTON_GO_TO_TITLE says only "to the title".
inline constexpr const char* BUTTON_GO_TO_TITLE_CENTER = "タイトルへ戻る";
inline constexpr const char* BUTTON_APP_END = "アプリ終了";

// Nothing here reads these; others may rely on them.
inline constexpr const char* REGISTER_MIGRATION_TITLE = "引き継ぎ成功";
inline constexpr const char* REGISTER_MIGRATION_OVERWRITE_TITLE = "引き継ぎ内容の確認";
// Quotes the label of the OK button, so it has to be changed along with BUTTON_OK.
inline constexpr const char* REGISTER_MIGRATION_OVERWRITE_ALERT = "※「OK」を選択後はデータを元に戻せません";
inline constexpr const char* REGISTER_MIGRATION_SUCCESS = "引き継ぎが正常に行われました";
inline constexpr const char* REGISTER_MIGRATION_DONE_TITLE = "設定完了";

}  // namespace Zeph::MessageConfig
