#include "unplayed/net/table_description.h"

#include "net/server/transfer.h"
#include "tests/unplayed/net/server_fixture.h"

using namespace Zeph;

namespace {

TEST_F(ServerFixture, ToldOfItsTablesByAServer) {
  const std::string tables = R"({"m_lamp": []})";
  server.Answer({.body = tables, .header = "STATUS: HTTP/1.1 201 Created\r\n"});
  ConnectContainer request(server.address + "tables");
  request.successCallBack = [this](const Answer& answer) { noted.push_back(AnswerAs<std::string>(answer)); };
  const Object somebody;
  app.routines.Start(somebody, CreateJsonDataPack::GetAPI(request));
  Await([this] { return !noted.empty(); });
  EXPECT_EQ(Heard(), std::vector<std::string>{tables});
  const auto asked = server.TakeRequests();
  ASSERT_EQ(asked.size(), 1u);
  EXPECT_NE(asked[0].body.find("\"hoge\"\r\n\r\nfuga"), std::string::npos) << asked[0].body;

  const auto again = Transfer::Make(request.Url(), {}, [](std::string_view) { return true; });
  EXPECT_EQ(CreateJsonDataPack::getResponseCode(*again), 0);
  Await([&] { return again->IsDone(); });
  EXPECT_EQ(CreateJsonDataPack::getResponseCode(*again), 201);
  EXPECT_EQ(CreateJsonDataPack::parseResponseCode("HTTP/1.1 200"), 0);
  EXPECT_EQ(CreateJsonDataPack::parseResponseCode("HTTP/1.1 two OK"), 0);
  EXPECT_EQ(TakeLog(), (std::vector<std::string>{"no response headers.", "invalid response status: HTTP/1.1 200",
                                                 "invalid response code: two"}));
}

TEST_F(ServerFixture, WhoIsToldNothingOfItsTablesWaitsNoLonger) {
  ServerTransport::patience = std::chrono::milliseconds(200);
  server.Answer({.isSilent = true});
  const Object somebody;
  engine::Routine asking;
  app.routines.Start(somebody, CreateJsonDataPack::GetAPI(ConnectContainer(server.address + "tables")), &asking);
  Await([&] { return !asking; });
  EXPECT_FALSE(server.TakeRequests().empty());
}

}  // namespace
