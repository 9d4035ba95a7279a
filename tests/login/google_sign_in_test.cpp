/*
 * Leads the Google sign-in through overlapping, cancelled and failing attempts. The platform lent
 * here only stores the callbacks, so the test decides when and in which order they are answered.
 * An outcome must reach the listener in a later Step(), and only when it belongs to the latest
 * attempt.
 */
#include "login/google_sign_in.h"

#include <thread>

#include "app/settings/config_setting.h"
#include "tests/support/engine_test.h"

namespace client {
namespace {

struct Accounts : SignIn {
    bool IsAvailable() const override { return true; }
    void Start(const std::string& id, Answer onAnswered) override {
        clientId = id;
        // One callback is added for each start, so answers[1] belongs to the second OnSignIn().
        answers.push_back(std::move(onAnswered));
    }
    std::string clientId;
    std::vector<Answer> answers;
};

struct Listener : IGoogleSignInListener {
    void OnGoogleSignInAuthentication(const std::string& name, const std::string&, const std::string& user,
                                      const std::string&, const std::string& code) override {
        heard.push_back(name + " " + user + " " + code);
    }
    void OnGoogleSignInError(const std::string& error) override { heard.push_back(error); }
    void OnGoogleSignInCancel() override { heard.push_back("cancelled"); }
    std::vector<std::string> heard;
};

TEST_F(EngineTest, ThePlatformSignsInWithTheAccountThatWasAskedForLast) {
    const auto accounts = std::make_shared<Accounts>();
    Platform<SignIn>::Lend(accounts);
    auto settings = ConfigSetting::Get();
    settings.googleClientId = "our game";
    ConfigSetting::Set(settings);
    auto& google = GoogleSignInMgr::Get();
    Listener listener;
    std::string reported;
    google.SetListener(&listener);
    google.AddMessage = [&](const std::string& text) { reported += text; };

    google.OnSignIn();
    google.OnSignIn();  // the player has closed the first question
    EXPECT_EQ(accounts->clientId, "our game");
    const SignIn::Account mei{.displayName = "Mei", .userId = "7", .idToken = "secret", .authCode = "secret"};
    // The late answer to the first attempt, which the second has replaced; "cancelled" must not be
    // heard.
    accounts->answers[0](SignIn::Outcome::Cancelled, {}, "");
    // The join makes sure that the answer has been given before the listener is checked, and that
    // the two threads never touch the list at once.
    std::thread([&] { accounts->answers[1](SignIn::Outcome::Done, mei, ""); }).join();
    EXPECT_THAT(listener.heard, testing::IsEmpty()) << "not on another thread";
    Step();
    EXPECT_THAT(listener.heard, testing::ElementsAre("Mei 7 secret"));
    EXPECT_THAT(reported, testing::Not(testing::HasSubstr("secret")));

    google.OnSignIn();
    accounts->answers[2](SignIn::Outcome::Cancelled, {}, "");
    // Starts before any Step() has delivered the cancellation, which is therefore dropped.
    google.OnSignIn();
    accounts->answers[3](SignIn::Outcome::Failed, {}, "no network");
    Step();
    EXPECT_THAT(listener.heard, testing::ElementsAre("Mei 7 secret", "no network")) << "a new question ends the last";
    // The manager outlives this test, while the listener and the text captured by AddMessage are
    // locals, so both must be detached before they go.
    google.Forget(&listener);
    google.AddMessage = {};
    Platform<SignIn>::Lend(nullptr);
}

}  // namespace
}  // namespace client
