#pragma once

#include <cstdio>
#include <memory>
#include <string>

namespace Quor {

// 0 when it exists.
int CFI_ask_file_exist(const std::string& path);

// "note" and "txt" give "note.txt".
std::string CFI_append_label(const std::string& name, const std::string& label);

// Joined path; all file types join alike.
std::string CFI_merge_filespec(const std::string& directory, const std::string& name, int fileType);

// Mode 2 gives the name without extension, -1 with it.
void CFI_split_filespec(const std::string& filespec, int mode, std::string& directory, std::string& name);

// Current directory.
int fm1600(int which, std::string& path);

// Opens a listing of the names that match the pattern ("*.sbf"); negative on failure.
int fm1060(const std::string& directory, const std::string& pattern, int option1, int option2);

// 0 an entry, 2 the end; entries in order of name.
int CFI_read_next_directory_entry(std::string& name);

// Closes the listing.
void fm1400();

// Real files. A status of 0 is success.
class TextFile {
public:
    TextFile() = default;

    // A written file that was not closed leaves the old one as it was.
    ~TextFile();

    TextFile(const TextFile&) = delete;
    TextFile& operator=(const TextFile&) = delete;

    int OpenForReading(const std::string& path);

    // Writes beside the old file, which Close replaces.
    int OpenForWriting(const std::string& path);

    int WriteLine(const std::string& line);

    // A carriage return before a line end is dropped.
    int ReadAll(std::string& text);

    // Leaves the old file as it was when anything failed.
    int Close();

private:
    struct Closer {
        void operator()(std::FILE* file) const { std::fclose(file); }
    };

    void Abandon();

    std::unique_ptr<std::FILE, Closer> m_file;
    std::string m_path, m_writtenPath;  // While writing: what is replaced, and with what
    bool m_complete = true;
};

}

namespace Quor::DataManagement {

// Logical preference "DataManagement_Connected"; false by default.
bool IsConnected();

// Preference "DataManagement_StartupDirectory".
std::string GetStartupDirectory();

}

namespace Quor::Headless {

// The files of the symbol library exist without being on a disk.
void SetTestForFilesInMemory(bool (*exists)(const std::string& path));

}
