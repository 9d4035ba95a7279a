/*
 * Sends requests to local peers and answers them with raw bytes, so that broken and cut answers
 * can be tried as well as proper ones. A test starts SendHttp, takes the request in at the peer,
 * answers it and then steps the engine until the task is done. The tests sort the results into
 * four outcomes and set limits on redirects, size, time and what may be asked.
 */
#include "engine/net/http.h"

#include "tests/support/engine_test.h"
#include "tests/support/http_peer.h"

namespace engine {
namespace {

using Outcome = HttpAnswer::Outcome;
using testing::HasSubstr;

class HttpTest : public EngineTest {
 protected:
    static HttpAnswer ResultOf(Task<HttpAnswer> task) {
        // A request that never ends raises an error here instead of hanging the test run.
        if (!StepUntil([&] { return task.IsDone(); })) throw std::runtime_error("no answer");
        // Takes the result without a coroutine, which is allowed only because the task is known to
        // be done.
        return task.operator co_await().await_resume();
    }

    HttpPeer peer;
};

TEST_F(HttpTest, SendsMethodHeadersAndBodyAsGiven) {
    auto task = SendHttp({.url = peer.Url("/login?a=b"),
                          .method = "PATCH",
                          .headers = {{"Accept", "application/json"}, {"X-Empty", ""}},
                          .body = "{\"id\":1}"});
    const auto request = peer.Receive();
    EXPECT_THAT(request, testing::StartsWith("PATCH /login?a=b HTTP/1.1\r\n"));
    EXPECT_THAT(request, HasSubstr("Accept: application/json\r\n"));
    // A header with an empty value must still be sent and not dropped.
    EXPECT_THAT(request, HasSubstr("X-Empty:"));
    EXPECT_THAT(request, testing::EndsWith("\r\n\r\n{\"id\":1}"));
    // The caller named no content type, so none may be made up for the body.
    EXPECT_THAT(request, testing::Not(HasSubstr("Content-Type")));
    peer.Answer("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok");
    EXPECT_EQ(ResultOf(task).body, "ok");

    task = SendHttp({.url = peer.Url(), .method = "HEAD"});
    EXPECT_THAT(peer.Receive(), testing::StartsWith("HEAD / "));
    // An answer to HEAD states a length but has no body. Waiting for those 2 bytes would end as a
    // cut connection.
    peer.Answer("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\n");
    EXPECT_EQ(ResultOf(task).outcome, Outcome::Success);

    task = SendHttp({.url = peer.Url(), .method = "POST"});
    // A POST without a body has to say so with a length of 0. This request is left unanswered when
    // the test ends.
    EXPECT_THAT(peer.Receive(), HasSubstr("Content-Length: 0\r\n"));
}

TEST_F(HttpTest, TellsFourOutcomesApart) {
    // An empty or shortened answer counts as a lost connection: the fourth sends 9 of 100 bytes.
    // One that arrives but makes no sense is Unusable, such as a body called gzip that is none.
    const std::vector<std::pair<std::string, Outcome>> cases = {
        {"HTTP/1.1 204 No Content\r\n\r\n", Outcome::Success},
        {"HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\ngone", Outcome::ErrorStatus},
        {"", Outcome::NoConnection},
        {"HTTP/1.1 200 OK\r\nContent-Length: 100\r\n\r\ncut short", Outcome::NoConnection},
        {"\x01garbage\r\n\r\n", Outcome::Unusable},
        {"HTTP/1.1 200 OK\r\nContent-Encoding: gzip\r\nContent-Length: 3\r\n\r\nabc", Outcome::Unusable},
    };
    for (const auto& [bytes, outcome] : cases) {
        SCOPED_TRACE(bytes);
        const auto task = SendHttp({.url = peer.Url()});
        peer.Receive();
        peer.Answer(bytes);
        const auto answer = ResultOf(task);
        EXPECT_EQ(answer.outcome, outcome);
        // The error text is empty exactly when the outcome is Success.
        EXPECT_EQ(answer.error.empty(), outcome == Outcome::Success);
        if (outcome == Outcome::ErrorStatus) EXPECT_EQ(answer.body, "gone");
    }
}

TEST_F(HttpTest, TakesNoPasswordToAnotherPlace) {
    HttpPeer stranger;
    // Status 307 asks for the same method and body again at the new address, so following it would
    // hand the password to the other peer.
    const std::string away =
        "HTTP/1.1 307 Temporary Redirect\r\nContent-Length: 0\r\nLocation: " + stranger.Url() + "\r\n\r\n";
    const auto login = SendHttp({.url = peer.Url(), .method = "POST", .body = "password"});
    peer.Receive();
    peer.Answer(away);
    // The redirect is not followed and comes back as an error status. The GET below carries no
    // body and does go on to the other peer.
    EXPECT_EQ(ResultOf(login).outcome, Outcome::ErrorStatus);
    const auto page = SendHttp({.url = peer.Url()});
    peer.Receive();
    peer.Answer(away);
    EXPECT_THAT(stranger.Receive(), HasSubstr("GET /"));
    stranger.Answer("HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nhi");
    EXPECT_EQ(ResultOf(page).body, "hi");
}

TEST_F(HttpTest, StopsAtAnAnswerThatNobodyCouldUse) {
    const auto task = SendHttp({.url = peer.Url()});
    peer.Receive();
    // No length is stated, so the 17 MiB can only be stopped by counting them as they arrive.
    peer.Answer("HTTP/1.1 200 OK\r\n\r\n" + std::string(17 << 20, 'x'));
    EXPECT_EQ(ResultOf(task).outcome, Outcome::Unusable);
}

TEST_F(HttpTest, RefusesWhatCannotBeAsked) {
    // The first peer is a temporary, gone before its address is used, so nobody listens there. The
    // header with a line break would slip in a second header. In the last case the peer never
    // answers, and the timeout has to end the wait.
    const std::vector<HttpRequest> cases = {
        {.url = HttpPeer().Url()},
        {.url = "file:///etc/hostname"},
        {.url = ""},
        {.url = peer.Url(), .headers = {{"Authorization", "token\r\nX-Admin: 1"}}},
        {.url = peer.Url(), .timeout = 0.05},
    };
    for (const auto& request : cases) {
        SCOPED_TRACE(request.url);
        const auto answer = ResultOf(SendHttp(request));
        EXPECT_NE(answer.outcome, Outcome::Success);
        EXPECT_NE(answer.error, "");
        EXPECT_EQ(answer.body, "");
    }
}

TEST_F(HttpTest, CancellingEndsTheExchange) {
    const CancelSource source;
    const auto task = SendHttp({.url = peer.Url()}, source.Token());
    peer.Receive();
    source.Cancel();
    // No frame is stepped in between: Cancel itself must finish the task, though the peer never
    // answers.
    EXPECT_TRUE(task.IsDone());
}

}  // namespace
}  // namespace engine
