/*
 * Checks that Files reads, writes, lists and deletes on a real disk, and that a failed or killed
 * write leaves a whole file behind. The fixture gives each process a folder of its own and removes
 * it afterwards. A full disk is imitated with a file size limit, and a crash with a forked writer
 * that is killed at varying moments.
 */
#include "core/files.h"

#include <gmock/gmock.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <csignal>

namespace {

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

class FilesTest : public testing::Test {
 protected:
  // Going over the size limit raises SIGXFSZ, which ends the process by default. When it is
  // ignored, the write fails with an error that Files can report.
  FilesTest() { std::signal(SIGXFSZ, SIG_IGN); }
  ~FilesTest() override { (void)Files::Delete(folder); }

  // What a full disk does: no file may grow beyond so many bytes.
  template <class Action>
  auto OnFullDisk(rlim_t bytes, Action action) {
    rlimit before;
    getrlimit(RLIMIT_FSIZE, &before);
    // The hard limit stays as it was, since a process without privileges could not raise it again.
    const rlimit full{bytes, before.rlim_max};
    setrlimit(RLIMIT_FSIZE, &full);
    auto result = action();
    setrlimit(RLIMIT_FSIZE, &before);
    return result;
  }

  const std::string folder = testing::TempDir() + "files_test_" + std::to_string(getpid());
  // Nobody creates the folders beforehand, so Write has to make both levels.
  const std::string path = folder + "/deep/save";
};

TEST_F(FilesTest, KeepsWhatWasWritten) {
  // The length is given because the text would otherwise end at the zero byte.
  const std::string data("a\0b", 3);
  ASSERT_TRUE(Files::Write(path, data));
  EXPECT_EQ(Files::Read(path), data);
  ASSERT_TRUE(Files::Append(path, "c#"));
  ASSERT_TRUE(Files::Append(folder + "/deep/list", "x#"));
  EXPECT_EQ(Files::Read(path), data + "c#");
  EXPECT_THAT(Files::List(folder + "/deep"), ElementsAre("list", "save"));
  EXPECT_THAT(Files::List(folder), IsEmpty()) << "folders are no files";

  ASSERT_TRUE(Files::Delete(path));
  EXPECT_FALSE(Files::Exists(path));
  // Deleting what is already gone counts as success.
  EXPECT_TRUE(Files::Delete(path));
}

TEST_F(FilesTest, TellsWhatWentWrong) {
  EXPECT_THAT(Files::Read(path).error(), HasSubstr("save: No such file"));
  ASSERT_TRUE(Files::Write(path, ""));
  // Here a file stands where a folder is needed.
  EXPECT_THAT(Files::Write(path + "/below", "").error(), HasSubstr("Not a directory"));
  EXPECT_THAT(Files::Write(folder + "/deep", "").error(), HasSubstr("directory"));
  EXPECT_THAT(Files::Read(folder).error(), HasSubstr("directory"));
}

TEST_F(FilesTest, AFullDiskLeavesTheOldFile) {
  ASSERT_TRUE(Files::Write(path, "old"));
  const std::string large(100'000, 'x');
  EXPECT_THAT(OnFullDisk(50'000, [&] { return Files::Write(path, large); }).error(), HasSubstr("too large"));
  // The first 50,000 bytes may still fit, so a failed Append has to take back what it added.
  EXPECT_FALSE(OnFullDisk(50'000, [&] { return Files::Append(path, large); }));
  EXPECT_EQ(Files::Read(path), "old");
  EXPECT_EQ(access((path + ".unfinished").c_str(), F_OK), -1) << "the rest must not fill the disk further";
}

TEST_F(FilesTest, AKilledWriterLeavesAWholeFile) {
  // The lengths and letters differ, so a cut or mixed file equals neither of them.
  const std::string versions[] = {std::string(3'000'000, 'a'), std::string(2'000'000, 'b')};
  ASSERT_TRUE(Files::Write(path, versions[0]));
  for (int round = 0; round < 10; ++round) {
    const pid_t writer = fork();
    if (writer == 0)
      for (int i = 0;; ++i) (void)Files::Write(path, versions[i % 2]);
    // The pauses grow from 2 to 17.3 milliseconds, so the kills hit different stages of a write.
    usleep(useconds_t(2'000 + round * 1'700));
    kill(writer, SIGKILL);
    // The writer must be gone before the file is read, and waiting also leaves no zombie.
    waitpid(writer, nullptr, 0);
    const auto found = Files::Read(path);
    ASSERT_TRUE(found == versions[0] || found == versions[1]) << found->size();
    // Whatever the killed writer left half done must not show up in the list.
    ASSERT_THAT(Files::List(folder + "/deep"), ElementsAre("save"));
  }
}

}  // namespace
