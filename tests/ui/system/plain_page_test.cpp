/*
 * Walks through the pages listed in pages.xml, opening each from "A" and returning there, so that
 * every round starts from the same place.
 */
#include "ui/system/plain_page.h"

#include <pugixml.hpp>

#include "engine/scene/template.h"
#include "engine/store/package.h"
#include "tests/support/running_game.h"

namespace {

/// Every page can be opened and left; some lead on by themselves.
TEST_F(RunningGame, EveryUnfurnishedPageOpensAndLeadsBack) {
  Open("A");
  pugi::xml_document pages;
  // A package without the list reads as an empty text, which does not parse. The test then stops
  // instead of passing with no page tried.
  ASSERT_TRUE(pages.load_string(app.package.Read("pages.xml").value_or("").c_str()));
  for (const auto& xml : pages.document_element().children("page")) {
    const std::string name = xml.attribute("page").value();
    SCOPED_TRACE(name);
    EXPECT_FALSE(app.templates.Has("Scenes/" + name)) << "is furnished: its line in pages.xml can go";
    Page("A")->StartNextScene(name);
    Run(2);
    // A page without "next" is expected to stay where it is.
    const std::string next = xml.attribute("next").as_string(name.c_str());
    ASSERT_EQ(Loaded(), next);
    EXPECT_FALSE(Page(next)->IsFade());
    Page(next)->StartPrevSceneBySelect("A");
    Run(1);
    ASSERT_EQ(Loaded(), "A");
  }
}

}  // namespace
