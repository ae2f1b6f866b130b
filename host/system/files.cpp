#include "host/system/files.h"

#include <algorithm>
#include <cerrno>
#include <filesystem>
#include <utility>
#include <vector>

#include "host/system/failing_calls.h"
#include "host/system/reset.h"
#include "host/system/settings.h"
#include "host/system/text.h"

namespace Quor {

namespace fs = std::filesystem;

namespace {

struct Listing {
    std::vector<std::string> names;
    std::size_t next = 0;
};

System::SessionState<Listing> listing;
bool Fails(const char* step) { return Headless::TakeFailure("TextFile", step).has_value(); }

// Through links to the file itself, which may be missing yet; empty when they lead in a circle.
std::string FollowLinks(fs::path path)
{
    constexpr int mostLinks = 40;
    std::error_code error;
    for (int i = 0; i < mostLinks; i++) {
        if (!fs::is_symlink(path, error))
            return path;
        path = path.parent_path() / fs::read_symlink(path, error);
    }
    return {};
}

// A new file, or an ordinary one that may be written.
bool MayReplace(const std::string& path)
{
    std::error_code error;
    const fs::file_status status = fs::status(path, error);
    if (!fs::is_regular_file(status))
        return !fs::exists(status) && !path.empty();
    std::FILE* old = std::fopen(path.c_str(), "r+");
    if (old)
        std::fclose(old);
    return old;
}

}

static bool (*s_existsInMemory)(const std::string& path) = nullptr;

void Headless::SetTestForFilesInMemory(bool (*exists)(const std::string& path)) { s_existsInMemory = exists; }

int CFI_ask_file_exist(const std::string& path)
{
    std::error_code error;
    return (s_existsInMemory && s_existsInMemory(path)) || fs::exists(path, error) ? 0 : 1;
}

std::string CFI_append_label(const std::string& name, const std::string& label) { return name + "." + label; }

std::string CFI_merge_filespec(const std::string& directory, const std::string& name, int /*fileType*/)
{
    return (fs::path(directory) / name).string();
}

void CFI_split_filespec(const std::string& filespec, int mode, std::string& directory, std::string& name)
{
    const fs::path path = filespec;
    directory = path.parent_path().string();
    name = (mode == 2 ? path.stem() : path.filename()).string();
}

int fm1600(int /*which*/, std::string& path)
{
    std::error_code error;
    path = fs::current_path(error).string();
    return error.value();
}

int fm1060(const std::string& directory, const std::string& pattern, int /*option1*/, int /*option2*/)
{
    *listing = {};
    std::error_code error;
    for (fs::directory_iterator entry(directory, error), end; !error && entry != end; entry.increment(error))
        if (std::string name = entry->path().filename().string();
            STR_compare_wildcard('@', '*', '.', pattern.c_str(), name.c_str()))
            listing->names.push_back(std::move(name));
    std::ranges::sort(listing->names);
    return error ? -1 : 0;
}

int CFI_read_next_directory_entry(std::string& name)
{
    constexpr int end = 2;
    if (listing->next == listing->names.size())
        return end;
    name = listing->names[listing->next++];
    return 0;
}

void fm1400() { *listing = {}; }

TextFile::~TextFile() { Abandon(); }

int TextFile::OpenForReading(const std::string& path)
{
    Abandon();
    std::error_code error;
    if (Fails(__func__) || !fs::is_regular_file(path, error))
        return 1;
    m_file.reset(std::fopen(path.c_str(), "r"));
    return m_file ? 0 : 1;
}

int TextFile::OpenForWriting(const std::string& path)
{
    Abandon();

    m_path = FollowLinks(path);
    if (Fails(__func__) || !MayReplace(m_path))
        return 1;

    int attempt = 0;
    do {
        m_writtenPath = m_path + ".new" + std::to_string(attempt++);
        m_file.reset(std::fopen(m_writtenPath.c_str(), "wx"));
    } while (!m_file && errno == EEXIST);
    if (!m_file) {
        m_writtenPath.clear();
        return 1;
    }

    std::error_code error;
    if (const fs::file_status old = fs::status(m_path, error); fs::exists(old))
        fs::permissions(m_writtenPath, old.permissions(), error);
    m_complete = true;
    return 0;
}

int TextFile::WriteLine(const std::string& line)
{
    const bool written = m_file && !Fails(__func__) && std::fputs((line + '\n').c_str(), m_file.get()) >= 0;
    m_complete = m_complete && written;
    return written ? 0 : 1;
}

int TextFile::ReadAll(std::string& text)
{
    text.clear();
    if (!m_file)
        return 1;
    for (int next = std::fgetc(m_file.get()); next != EOF; next = std::fgetc(m_file.get())) {
        if (next == '\n' && text.ends_with('\r'))
            text.pop_back();
        text += static_cast<char>(next);
    }
    if (constexpr std::string_view byteOrderMark = "\xEF\xBB\xBF"; text.starts_with(byteOrderMark))
        text.erase(0, byteOrderMark.size());
    return std::ferror(m_file.get()) ? 1 : 0;
}

int TextFile::Close()
{
    const bool closed = m_file && std::fclose(m_file.release()) == 0;
    if (m_writtenPath.empty())
        return closed ? 0 : 1;

    const std::string written = std::exchange(m_writtenPath, {});
    std::error_code error;
    if (closed && m_complete && !Fails(__func__)) {
        fs::rename(written, m_path, error);
        if (!error)
            return 0;
    }
    fs::remove(written, error);
    return 1;
}

void TextFile::Abandon()
{
    m_complete = false;
    Close();
}

}

namespace Quor::DataManagement {

using System::SettingKind;
using System::Settings;

bool IsConnected() { return Settings::GetLogical(SettingKind::Preference, "DataManagement_Connected"); }

std::string GetStartupDirectory()
{
    return Settings::GetString(SettingKind::Preference, "DataManagement_StartupDirectory");
}

}
