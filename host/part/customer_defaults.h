#pragma once

#include <vector>

namespace Quor {

class UString;

// The value of a customer default. Each family declares its own with a System::SettingDefault; a key that nobody has
// declared is reported as a failed check.
bool PMAN_ask_logical(const char* key);
int PMAN_ask_int(const char* key);
double PMAN_ask_real(const char* key);
std::vector<UString> PMAN_ask_string_list(const char* key);

// Leaves the preset value when the key is unset.
void cdUIgetDefault(const char* key, double& value);
void cdUIgetDefault(const char* key, int& value);

}
