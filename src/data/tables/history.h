#pragma once

#include "data/records/record.h"

/// What was chosen in the stories.
namespace Zeph {

/// Which options of a choice were ever taken.
RECORD(History_Novel, { int seq_id = 0, stage_id = 0, novel_select_id = 0, selection_bit_flg = 0; });

/// What was chosen in a main story, and what it did.
RECORD(History_Quest_Main, {
  int seq_id = 0, round = 0, stage_id = 0, novel_select_id = 0, selection = 0, before_likeability = 0,
      after_likeability = 0;
});

/// What was chosen in a partner's own story.
RECORD(History_Quest_Member,
       { int seq_id = 0, user_member_id = 0, stage_id = 0, novel_select_id = 0, selection = 0; });

}  // namespace Zeph
