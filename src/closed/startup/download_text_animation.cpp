/*
 * Writes the text of a download; DownloadComplete also hides the animation, and as nothing here
 * shows it again, it must be switched on separately before another download.
 */
#include "closed/startup/download_text_animation.h"

#include "engine/scene/node.h"
#include "engine/scene/template.h"
#include "engine/scene/wires.h"
#include "engine/widgets/label.h"

namespace Zeph {
namespace {

const Kind<DownloadTextAnimation> kind("DownloadTextAnimation");

}  // namespace

void DownloadTextAnimation::Wire(Wires& w) { w(txtDownload, "txtDownload")(WriteAnimation, "WriteAnimation"); }

void DownloadTextAnimation::SetDownLoadText(const std::string& text) { txtDownload->SetText(text); }

void DownloadTextAnimation::DownloadComplete() {
  SetDownLoadText("Complete");
  WriteAnimation->SetActive(false);
}

}  // namespace Zeph
