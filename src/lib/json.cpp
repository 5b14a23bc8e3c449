#include "lib/json.h"

#include <charconv>
#include <cmath>

#include "lib/letters.h"

namespace {

constexpr std::size_t kDeepest = 64;  // objects within objects; honest messages stay below ten

std::int64_t ToInt(double number) {
  if (!(number > -9.2e18)) return number < 0 ? INT64_MIN : 0;  // also where it is no number at all
  if (number > 9.2e18) return INT64_MAX;
  return static_cast<std::int64_t>(number);
}

}  // namespace

std::string NumberText(double number) {
  char buffer[32];
  auto end = std::to_chars(buffer, buffer + sizeof buffer, number);
  if (number == std::trunc(number) && std::abs(number) < 1e18)
    end = std::to_chars(buffer, buffer + sizeof buffer, static_cast<std::int64_t>(number));
  return {buffer, end.ptr};
}

std::optional<double> TextNumber(std::string_view text) {
  while (text.starts_with(' ')) text.remove_prefix(1);
  while (text.ends_with(' ')) text.remove_suffix(1);
  if (text.starts_with('+')) text.remove_prefix(1);
  double number = 0;
  auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
  if (error != std::errc() || end != text.data() + text.size() || !std::isfinite(number)) return {};
  return number;
}

std::optional<JsonValue> ParseJson(std::string_view text, std::string* error,
                                   boost::json::storage_ptr memory) {
  boost::json::parse_options options;
  options.max_depth = kDeepest;
  boost::json::error_code code;
  JsonValue value = boost::json::parse(text, code, memory, options);
  if (!code) return value;
  // Servers cut long names by their bytes.
  if (std::string whole = WholeLetters(text); whole.size() < text.size())
    return ParseJson(whole, error, memory);
  if (!error) return {};
  *error = code.message();
  boost::json::parser again({}, options);
  auto end = text.begin() + again.write_some(text, code);
  if (auto lines = std::count(text.begin(), end, '\n')) *error += " in line " + std::to_string(lines + 1);
  return {};
}

Json Json::operator[](std::string_view key) const {
  if (!IsObject()) return {};
  const JsonValue* member = value->get_object().if_contains(key);
  return member ? Json(*member) : Json();
}

Json Json::operator[](std::size_t position) const {
  if (!IsList() || position >= value->get_array().size()) return {};
  return value->get_array()[position];
}

std::optional<double> Json::AsNumber() const {
  if (!value) return {};
  switch (value->kind()) {
    case boost::json::kind::int64: return static_cast<double>(value->get_int64());
    case boost::json::kind::uint64: return static_cast<double>(value->get_uint64());
    case boost::json::kind::double_: return value->get_double();
    case boost::json::kind::bool_: return value->get_bool();
    case boost::json::kind::string: return TextNumber(value->get_string());
    default: return {};
  }
}

std::int64_t Json::Int(std::int64_t otherwise) const {
  if (value && value->is_int64()) return value->get_int64();
  if (value && value->is_string()) {  // ids have more digits than a double keeps
    std::string_view text = value->get_string();
    std::int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size()) return number;
  }
  std::optional<double> number = AsNumber();
  return number ? ToInt(*number) : otherwise;
}

double Json::Number(double otherwise) const { return AsNumber().value_or(otherwise); }

bool Json::Bool() const { return IsText() && value->get_string() == "true" ? true : Number() != 0; }

std::string Json::Text() const {
  if (IsText()) return std::string(std::string_view(value->get_string()));
  if (value && value->is_bool()) return value->get_bool() ? "true" : "false";
  if (value && (value->is_int64() || value->is_uint64())) return boost::json::serialize(*value);
  std::optional<double> number = AsNumber();
  return number ? NumberText(*number) : std::string();
}

namespace {

// Boost prints 25.0 as 2.5E1; the server and people expect the shortest form.
void DumpTo(std::string& out, const JsonValue& value) {
  switch (value.kind()) {
    case boost::json::kind::double_:
      out += std::isfinite(value.get_double()) ? NumberText(value.get_double()) : "0";
      break;
    case boost::json::kind::array: {
      const char* comma = "[";
      for (const JsonValue& element : value.get_array()) out += comma, DumpTo(out, element), comma = ",";
      out += value.get_array().empty() ? "{}" : "]";
      break;
    }
    case boost::json::kind::object: {
      const char* comma = "{";
      for (const auto& member : value.get_object()) {
        out += comma;
        out += boost::json::serialize(boost::json::string_view(member.key()));
        out += ':';
        DumpTo(out, member.value());
        comma = ",";
      }
      out += value.get_object().empty() ? "{}" : "}";
      break;
    }
    default: out += boost::json::serialize(value);
  }
}

}  // namespace

std::string Json::Dump() const {
  std::string text;
  if (value) DumpTo(text, *value);
  return text;
}

std::size_t Json::Size() const {
  if (IsList()) return value->get_array().size();
  return IsObject() ? value->get_object().size() : 0;
}

bool Read(Json from, bool& to) {
  if (!from || from.IsObject() || from.IsList()) return false;
  to = from.Bool();
  return true;
}

bool Read(Json from, std::string& to) {
  if (!from || from.IsObject() || from.IsList()) return false;
  to = from.Text();
  return true;
}

void AddMember(std::vector<Member>& all, std::string_view name, std::type_index type, const void* member,
               const void* record, bool (*read)(Json from, void* to)) {
  std::size_t offset = static_cast<const char*>(member) - static_cast<const char*>(record);
  all.push_back({name, type, offset, read});
}

void MergeMembers(const std::vector<Member>& members, void* record, Json from) {
  for (const Member& member : members)
    if (Json value = from[member.name]) member.read(value, member.In(record));
}

bool ReadMembers(const std::vector<Member>& members, void* record, Json from) {
  if (from.IsObject()) return MergeMembers(members, record, from), true;
  if (!from.IsList()) return false;
  for (std::size_t i = 0; i < members.size(); ++i)
    if (Json value = from[i]) members[i].read(value, members[i].In(record));
  return true;
}
