/*
 * Shows a still picture and lays a film or an effect over it. Show loads the still, makes it
 * visible and then calls ShowMovie or ShowEffect; if one of these fails, the still simply remains.
 * A film goes through three steps: ShowMovie prepares it invisibly and sets isMovieDue, OnUpdate
 * starts it, and the started event fades it in. The video player's target doubles as the sign that
 * a film is set up.
 */
#include "home/partner/illustration_view.h"

#include "engine/answer.h"
#include "engine/draw/raw_image.h"
#include "engine/video/video_player.h"
#include "resources/resource_manager.h"
#include "util/servers/environment.h"

using Manager::LoadingScreen, Manager::ResourceManager;

static const KnownComponent<IllustrationView> knownIllustrationView;

static void Place(Object& object, const Home::Illustration& picture) {
  object.SetLocalScale({picture.scale, picture.scale, 1});
  object.SetAnchoredPosition(picture.position);
}

void IllustrationView::OnCreate() {
  vp->started.Add(*this, [this] { FadeTo(*output_image, 1, 0.25); });
  vp->failed.Add(*this, [this](const std::string&) { ReleaseMovieTexture(); });
}

void IllustrationView::Clear() {
  still->SetSprite(nullptr);
  still->object.SetActive(false);
  ReleaseMovieTexture();
  if (effectObject) Destroy(*effectObject);
}

Task<> IllustrationView::Show(Home::Illustration picture) {
  const LoadingScreen untilThere;
  Clear();
  const Asset<Sprite> sprite = co_await ResourceManager::Instance()->GetSpriteAsync(picture.still);
  if (!sprite) co_return;
  still->SetSprite(sprite);
  // ShowMovie and a fitted effect read this size later, so it must be set before they run.
  still->SetNativeSize();
  still->object.SetActive(true);
  Place(still->object, picture);
  if (!picture.movie.empty()) co_await ShowMovie(picture);
  if (!picture.effect.empty()) co_await ShowEffect(picture);
}

// ---- films, which fade in over the picture

Task<> IllustrationView::ShowMovie(Home::Illustration picture) {
  if (!ResourceManager::CheckFile(picture.movie)) {
    const Signal fetched;
    ResourceManager::Instance()->LoadMultipleByList({{picture.movie, ResourceManager::FileType::Script}},
                                                    Unowned{[fetched] { fetched.Give(); }});
    co_await fetched;
  }
  // The signal tells only that the fetch has ended, not whether it succeeded, so the file is
  // checked again.
  if (!ResourceManager::CheckFile(picture.movie))
    co_return Debug::LogError("fileName is not found. fileName:" + picture.movie);

  const Vec2 size = still->object.Size();
  vp->SetPath(Util::CACHE_PATH() + picture.movie);
  vp->SetTarget(BorrowRenderTexture(int(size.x), int(size.y)));
  output_image->SetTexture(vp->Target());
  output_image->SetAlpha(0);
  output_image->object.SetSize(size);
  output_image->object.SetActive(true);
  Place(output_image->object, picture);
  isMovieDue = true;
}

void IllustrationView::OnUpdate() {
  if (std::exchange(isMovieDue, false)) vp->Play();
}

// A film that is set up is marked as due, so OnUpdate plays it again once the view is visible.
void IllustrationView::OnDisable() { isMovieDue = vp && vp->Target(); }

void IllustrationView::OnAppPause(bool paused) {
  if (!paused) isMovieDue = bool(vp->Target());
}

void IllustrationView::ReleaseMovieTexture() {
  // Without this reset, the next OnUpdate would play a film that no longer has a target.
  isMovieDue = false;
  vp->Stop();
  vp->SetTarget(nullptr);
  KillTweensOf(*output_image);
  output_image->SetTexture(nullptr);
  output_image->object.SetActive(false);
}

// ---- effects; one of their units is about 100 canvas units

Task<> IllustrationView::ShowEffect(Home::Illustration picture) {
  const Asset<Object> original = co_await ResourceManager::Instance()->GetObjectAsync(picture.effect);
  if (!original) {
    const bool isThere = ResourceManager::CheckFile(picture.effect);
    co_return Debug::LogError((isThere ? "Failed GetObjectDirect : " : "fileName is not found. fileName : ") +
                              picture.effect);
  }
  effectObject = Instantiate(*original, &object);
  if (picture.isEffectFitted) {
    constexpr float SpecialEffectSize = 128;
    // With a scale of 1.2 and a picture 1600 units high, this gives 1.2 * 1600 / 1280 * 128 = 192.
    // It replaces the effect's own scale, whereas the other branch multiplies that scale, for
    // example by 80 if the picture's scale is 0.8.
    const float scale = picture.scale * still->object.Size().y / 1280 * SpecialEffectSize;
    effectObject->SetLocalScale({scale, scale, 1});
    effectObject->SetAnchoredPosition({0, 0});
  } else {
    effectObject->SetLocalScale(effectObject->LocalScale() * (picture.scale * 100));
    effectObject->SetAnchoredPosition(picture.position);
  }
}

void IllustrationView::Describe(Description& d) {
  using T = IllustrationView;
  d.Members<&T::still, &T::output_image, &T::vp>();
}
