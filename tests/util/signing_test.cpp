#include "util/servers/signing.h"

#include <sys/stat.h>

#include "tests/util/player_test.h"
#include "util/servers/signature.h"
#include "util/storage/credentials.h"

namespace {

using testing::Contains;
using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// The examples with which the scheme is published.
TEST(SignatureTest, IsAsPublished) {
  const StorageAccess access{"AKIAIOSFODNN7EXAMPLE", "wJalrXUtnFEMI/K7MDENG/bPxRfiCYEXAMPLEKEY", "us-east-1"};
  const std::string empty = "e3b0c44298fc1c149afbf4c8996fb92427ae41e4649b934ca495991b7852b855";
  const auto signature = [&](std::string_view path, HttpHeaders headers) {
    headers["x-amz-content-sha256"] = empty;
    const std::string address = "https://examplebucket.s3.amazonaws.com" + std::string(path);
    const auto all = SignGet(address, headers, access, DateTime(2013, 5, 24)).at("Authorization");
    return all.substr(all.rfind('=') + 1);
  };
  EXPECT_EQ(signature("/test.txt", {{"Range", "bytes=0-9"}}),
            "f0e8bdb87c964420e857bd35b5d6ed310bd44f0170aba48dd91039c6036bdb41");
  EXPECT_EQ(signature("/?lifecycle", {}), "fea454ca298b7da1c68078a5d1bdbfbbe0d65c699e0f91ac7a200a0136783543");
  EXPECT_EQ(signature("/?prefix=J&max-keys=2", {}), "34b48302e7b5fa45bde8084f4b7868a86f0a534bc59db6670ed5711ef69dc6f7");
  EXPECT_EQ(signature("/a%20(b)", {}), signature("/a%20%28b%29", {}));
}

class SigningTest : public PlayerTest {};

TEST_F(SigningTest, EachServerAsksForItsOwnHeaders) {
  const auto names = [](const HttpHeaders& headers) {
    std::vector<std::string> names;
    for (const auto& [name, value] : headers) names.push_back(name);
    return names;
  };
  Util::InitializeUtilFlag(Util::ServerEnvironment::Develop);
  EXPECT_THAT(names(SecurityUtil::GetSecurityHeader("http://a/b")), testing::ElementsAre("x-auth-key"));
  Util::InitializeUtilFlag(Util::ServerEnvironment::Test2);
  EXPECT_THAT(
      names(SecurityUtil::GetSecurityHeader("http://a/b")),
      testing::UnorderedElementsAre("x-amz-content-sha256", "x-amz-security-token", "X-Amz-Date", "Authorization"));
  EXPECT_THAT(log, IsEmpty());
}

TEST_F(SigningTest, SecretsStayBetweenTheUserAndTheServer) {
  Util::SaveCredential("AWSAccessKey", "id");
  Util::SaveCredential("AWSSecretKey", "secret");
  const HttpHeaders headers = SecurityUtil::GetS3SecurityHeader("http://a/b?c=d");
  EXPECT_THAT(headers.at("Authorization"), HasSubstr("Credential=id/"));
  EXPECT_THAT(headers.at("Authorization"), HasSubstr("/ap-northeast-1/s3/aws4_request"));
  EXPECT_THAT(log, Not(Contains(HasSubstr("secret"))));
  struct stat status;
  ASSERT_EQ(stat((folder + "/credentials.json").c_str(), &status), 0);
  EXPECT_EQ(status.st_mode & 0777, 0600u);
}

}  // namespace
