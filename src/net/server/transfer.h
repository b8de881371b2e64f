#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Zeph {

/// One HTTP request under way. It goes on only while somebody asks how it goes, on the caller's thread; letting it
/// go aborts it.
class Transfer {
 public:
  /// Takes the answer piece by piece; false ends the transfer.
  using Receiver = std::function<bool(std::string_view)>;
  /// One of a form. With a file name it is a file.
  struct Field {
    std::string name, content;
    std::string fileName{}, contentType{};
  };

  /// What speaks HTTP comes with a module beside the program, which the first call loads.
  static std::unique_ptr<Transfer> Make(const std::string& address, const std::vector<std::string>& headers,
                                        Receiver receive);
  virtual ~Transfer() = default;

  /// Each of these makes it a POST.
  virtual void SetBody(std::string text) = 0;
  virtual void SetForm(const std::vector<Field>& fields) = 0;

  /// Moves it on and tells whether it has ended.
  virtual bool IsDone() = 0;
  /// No answer came, or not all of it.
  bool HasFailed() const { return !failure.empty(); }
  const std::string& Failure() const { return failure; }
  virtual int Status() const = 0;
  /// Empty when the answer has none.
  virtual std::string Header(const char* name) const = 0;

 protected:
  std::string failure;
};

/// The module's function "makeTransfer".
using TransferMaker = decltype(&Transfer::Make);

}  // namespace Zeph
