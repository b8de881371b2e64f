/*
 * Runs the whole packing in order: cheap checks and the gathering of resources come first, the
 * long work on textures and resources after them, and the move into the package last. An exception
 * on the way skips Finish, and the destructor of output clears what was waiting.
 */
#include "pack/pack.h"

#include "pack/cache.h"
#include "pack/layouts.h"
#include "pack/movies.h"
#include "pack/output.h"
#include "pack/pages.h"
#include "pack/people.h"
#include "pack/pictures.h"
#include "pack/plain_files.h"
#include "pack/refusal.h"
#include "pack/resources.h"
#include "pack/sounds.h"
#include "pack/stories.h"
#include "pack/styles.h"
#include "pack/tables.h"
#include "pack/texture_list.h"
#include "pack/textures.h"

namespace pack {

void Pack(const std::filesystem::path& content, const std::filesystem::path& package,
          const std::filesystem::path& cacheFolder) {
  Output output(package);
  const Cache cache(cacheFolder);
  Refusals refused;
  refused.Gather([&] { CheckLayouts(content / "layouts"); });
  refused.Gather([&] { CheckStyles(content / "style.xml"); });
  refused.Gather([&] { CopyPlainFiles(content, output); });

  Resources resources;
  // Stories and tables need these faces and the sheets from AddSounds, so both must be added
  // before them.
  const auto facesOf = AddPeople(content, resources);
  AddPictures(content, resources);
  AddMovies(content, resources);
  const auto sheetOf = AddSounds(content, resources, output);
  refused.Gather([&] { AddStories(content, facesOf, sheetOf, resources, output); });
  refused.Gather([&] { AddTables(content, facesOf, sheetOf, resources, output); });

  std::vector<Texture> textures;
  refused.Gather([&] {
    // When this throws, the two checks below are skipped, as they have no names to check against.
    textures = ReadTextureList(content / "art");
    const auto pictures = NamesOf(textures);
    refused.Gather([&] { CheckSprites(content / "layouts", pictures); });
    refused.Gather([&] { CheckPages(content / "pages", pictures); });
  });
  // Has to stand before PackTextures, which would otherwise work on content already refused.
  refused.End();
  PackTextures(std::move(textures), cache, output);
  resources.Write(cache, output);
  output.Finish();
  cache.RemoveOld();
}

}  // namespace pack
