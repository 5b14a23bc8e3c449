#include "lib/json.h"

#include <charconv>
#include <cmath>

#include "lib/letters.h"

namespace {

constexpr std::size_t kDeepest = 64;  // objects within objects; honest messages stay below ten

/// How much of what this thread has read did not fit.
thread_local int leftOut = 0;

/// The texts of the objects of a chain; where one held the next, it holds null.
std::vector<std::string> Links(std::string_view text, std::string_view key) {
  std::vector<std::string> links(1);
  std::vector<std::size_t> open{0};  // those whose end has not come, the innermost last
  std::size_t depth = 0;             // brackets open in that one
  std::size_t taken = 0;
  auto take = [&](std::size_t end) { links[open.back()] += text.substr(taken, end - taken), taken = end; };
  for (std::size_t i = 0; i < text.size(); ++i) {
    if (text[i] == '{' || text[i] == '[') ++depth;
    if ((text[i] == '}' || text[i] == ']') && depth > 0 && --depth == 0 && open.size() > 1) {
      take(i + 1);
      open.pop_back();
      depth = 1;
    }
    if (text[i] != '"') continue;
    const std::size_t begin = i + 1;
    for (++i; i < text.size() && text[i] != '"'; ++i)
      if (text[i] == '\\') ++i;
    if (depth != 1 || i >= text.size() || text.substr(begin, i - begin) != key) continue;
    const std::size_t colon = text.find_first_not_of(" \t\r\n", i + 1);
    if (colon == text.npos || text[colon] != ':') continue;
    const std::size_t next = text.find_first_not_of(" \t\r\n", colon + 1);
    if (next == text.npos || text[next] != '{') continue;
    take(next);
    links[open.back()] += "null";
    open.push_back(links.size());
    links.emplace_back();
    depth = 0;
    i = next - 1;
  }
  take(text.size());
  return links;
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

std::optional<std::vector<JsonValue>> ParseChain(std::string_view text, std::string_view key,
                                                 std::string* error, boost::json::storage_ptr memory) {
  std::vector<JsonValue> chain;
  for (const std::string& link : Links(text, key)) {
    std::optional<JsonValue> value = ParseJson(link, error, memory);
    if (!value) return {};
    chain.push_back(std::move(*value));
  }
  return chain;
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
  std::optional<double> number;
  switch (value->kind()) {
    case boost::json::kind::int64: number = value->get_int64(); break;
    case boost::json::kind::uint64: number = value->get_uint64(); break;
    case boost::json::kind::double_: number = value->get_double(); break;
    case boost::json::kind::bool_: number = value->get_bool(); break;
    case boost::json::kind::string: number = TextNumber(value->get_string()); break;
    default: break;
  }
  if (number) number = std::clamp(*number, -kMostNumber, kMostNumber);
  return number;
}

std::int64_t Json::Int(std::int64_t otherwise) const {
  if (value && value->is_int64()) return std::clamp(value->get_int64(), -kMostId, kMostId);
  if (value && value->is_string()) {  // ids have more digits than a double keeps
    std::string_view text = value->get_string();
    std::int64_t number = 0;
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error == std::errc() && end == text.data() + text.size())
      return std::clamp(number, -kMostId, kMostId);
  }
  std::optional<double> number = AsNumber();
  return number ? static_cast<std::int64_t>(*number) : otherwise;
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

bool Read(Json from, double& to) {
  std::optional<double> number = from.AsNumber();
  if (!number) return false;
  if (std::abs(*number) == kMostNumber) LeftOut();
  to = *number;
  return true;
}

bool ReadWhole(Json from, Id& to, Id most) {
  std::optional<double> number = from.AsNumber();
  if (!number) return false;
  const Id whole = from.Int(), size = std::abs(whole);
  const bool wasLarger = size > most || size == kMostId || size == static_cast<Id>(kMostNumber);
  if (wasLarger || *number != std::trunc(*number)) LeftOut();
  to = std::clamp(whole, -most, most);
  return true;
}

void LeftOut() { ++leftOut; }

bool Member::ReadAll(Json from, void* record) const {
  leftOut = 0;
  return read(from, In(record)) && leftOut == 0;
}

void AddMember(std::vector<Member>& all, std::string_view name, std::type_index type, const void* member,
               const void* record, bool (*read)(Json from, void* to)) {
  std::size_t offset = static_cast<const char*>(member) - static_cast<const char*>(record);
  all.push_back({name, type, offset, read});
}

void MergeMembers(const std::vector<Member>& members, void* record, Json from) {
  for (const Member& member : members)
    if (Json value = from[member.name]; value && !member.read(value, member.In(record))) LeftOut();
}

bool ReadMembers(const std::vector<Member>& members, void* record, Json from) {
  if (from.IsObject()) return MergeMembers(members, record, from), true;
  if (!from.IsList()) return false;
  if (from.Size() > members.size()) LeftOut();
  for (std::size_t i = 0; i < members.size(); ++i)
    if (Json value = from[i]; value && !members[i].read(value, members[i].In(record))) LeftOut();
  return true;
}
