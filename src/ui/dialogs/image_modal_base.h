#pragma once

#include <memory>
#include <string>
#include <vector>

#include "ui/dialogs/base_dialog_content.h"
#include "ui/lists/page_data.h"

namespace engine {
class RawImage;
}

namespace Zeph {

/// The base of dialogs with several pages. Which pages there are, and how one looks, is up to each of them.
class ImageModalBase : public BaseDialogContent {
 public:
  enum PageState { END = 0, NEXT = 1, PREV_AND_NEXT = 2, PREV_AND_END = 3 };

  Ref<RawImage> displayImage;
  std::vector<PageData> pageDataList;
  int nowPage = 0;
  /// Pictures that were asked for, and those that have been answered.
  int totalPageNum = 0;
  int nowGetImgNum = 0;

  bool IsLastPage() const { return static_cast<int>(pageDataList.size()) == nowPage + 1; }
  void AddPageNum(int addPage) { nowPage += addPage; }
  void SubPageNum(int subPage) { nowPage -= subPage; }
  /// Counts from one.
  void SetPageNum(int page) { nowPage = page - 1; }

  /// The n-th call gives the action of OnClick(n - 1), whatever number it is given.
  template <class T>
  T* SetCallback(int, Action callback) {
    eventCallback.push_back(std::move(callback));
    return dynamic_cast<T*>(this);
  }

  virtual void SetPageView() = 0;
  virtual void SetNextPage(int addPage) = 0;
  virtual void SetPrevPage(int) {}
  virtual void SetPageState(int) {}
  virtual void SetPageData(int page) = 0;
  /// A page for each picture; the modal is ready when all have been answered.
  virtual void GetPageImage(const std::vector<std::string>& urls);
  virtual void SuccessCB(std::shared_ptr<Texture> picture);
  virtual void InitEnd() { Run(initEndCallback); }
  virtual void OnClick(size_t idx);

 protected:
  Action initEndCallback;

 private:
  std::vector<Action> eventCallback;
};

}  // namespace Zeph
