/*
 * Makes a folder with a unique name in the system's temporary folder and deletes it with its
 * content at the end.
 */
#include "base/storage/TemporaryFolder.h"

#include <cstdlib>
#include <stdexcept>

TemporaryFolder::TemporaryFolder()
{
    std::string name = (std::filesystem::temp_directory_path() / "brindlemoor-XXXXXX").string();
    // mkdtemp writes the final name over the X's, so it needs a string of our own.
    if (!mkdtemp(name.data())) throw std::runtime_error(name + " can't be made");
    path_ = name;
}

TemporaryFolder::~TemporaryFolder()
{
    // A destructor must not throw, so a failure to delete is dropped.
    std::error_code ignored;
    std::filesystem::remove_all(path_, ignored);
}
