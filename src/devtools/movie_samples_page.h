#pragma once

#include <string>

#include "devtools/sample_rows_page.h"

namespace engine {
class Button;
class Label;
}  // namespace engine

namespace Zeph {

class MovieViewer;

/// For developers: plays each movie of the game over a page, and each sound.
class MovieSamplesPage : public SampleRowsPage {
 public:
  static constexpr const char* PAGE = "MovieSamples";

  Ref<Label> told;
  Ref<MovieViewer> viewer;
  Ref<Button> skip;

  void Wire(Wires& w) override;

 protected:
  void OnStart() override;
  void DestroyPage() override;

 private:
  void AddMovie(const std::string& name, const std::string& fileName);
};

}  // namespace Zeph
