#include "localserver/dao_base.h"

#include <stdexcept>
#include <utility>

#include "core/message_config.h"
#include "core/screen.h"
#include "localserver/local_database.h"

namespace Zeph {

void DAOBase::ThrowException(const std::string& message) { throw std::runtime_error(message); }

void DAOBase::ShowError(const std::string& message, Action action) {
  const Action close = [action = std::move(action)] {
    Screen::Instance()->CloseAllNotices();
    Run(action);
  };
  Tell({.way = Notice::Way::ANSWERS,
        .title = "Error",
        .text = message,
        .answers = {{MessageConfig::BUTTON_OK, close}}});
}

DAOBase::DAOBase(std::string table) : tableName(std::move(table)), database(LocalDatabase::Open()) {}

void DAOBase::DeleteAll() const { Write("DELETE FROM " + tableName, {}); }

AnyRows DAOBase::Read(const RecordType& type, const std::string& condition, const SqlValues& values) const {
  return database->Read(tableName, type, condition, values);
}

void DAOBase::Write(const std::string& sql, const SqlValues& values) const {
  database->ExecuteNonQuery(sql, values);
  database->Refresh(tableName);
}

}  // namespace Zeph
