/*
 * Checks how markup in annotation text is split into tokens, interpreted, edited and judged legal.
 * Most tests are tables that pair a text with the expected result and run it through the token
 * search or a function working on the same markup. The frame check reports through the message
 * log, so its verdict is read from there. A closing test feeds random texts to these functions and
 * checks only rules that hold whatever the input is.
 */
#include <gtest/gtest.h>
#include <random>

#include "host/annotation/text/text_check.h"
#include "host/annotation/text/text_markup.h"
#include "host/part/expressions.h"
#include "host/part/parts.h"
#include "host/part/user_attributes.h"
#include "host/system/message_log.h"
#include "tests/text/marked_text.h"

namespace Quor {

namespace {

// Types and texts of the tokens: "0:M 1:<O>".
std::string Describe(const UString& text)
{
    std::string tokens;
    // The second argument makes the search read on past errors, which then come out as tokens of
    // type -1.
    TC_PARSE_search search(text, true);
    while (const TC_PARSE_token_s* token = search.Next())
        tokens += STR_format("%s%d:%s", tokens.empty() ? "" : " ", token->type, token->text.utf8_str());
    return tokens;
}

TEST(Markup, TellsTokensFromPlainText)
{
    // A bracket with no partner before the next token or the line end is an error by itself, and
    // what follows it is read afresh: "R1" becomes plain text and O a symbol. A closed token with
    // unknown content is an error as a whole. Brackets escaped with a dollar sign stay plain text,
    // and a token may contain other tokens.
    const std::pair<const char*, const char*> texts[] = {
        { "", "" },
        { "4x <O>5 <#C>S<O>9", "0:4x  1:<O> 0:5  1:<#C> 0:S 1:<O> 0:9" },
        { "<&70><+>A<+><&90>", "1:<&70> 1:<+> 0:A 1:<+> 1:<&90>" },
        { "<R1!2><%SIGN>", "2:<R1!2> 1:<%SIGN>" },
        { "<T<O>10!<$t>0.1$>><R<U>1!2>", "2:<T<O>10!<$t>0.1$>> -1:<R<U>1!2>" },
        { "<R1<O>", "-1:< 0:R1 1:<O>" },
        { "<D2>a<D><I20.5>b<I0><C1.500><F3>", "8:<D2> 0:a 8:<D> 11:<I20.5> 0:b 11:<I0> 10:<C1.500> 9:<F3>" },
        { "<A><U><H><L>", "4:<A> 5:<U> 16:<H> 15:<L>" },
        { "<W$=@MATERIAL><X@width@%.2f><Y@Hole_2>", "23:<W$=@MATERIAL> 23:<X@width@%.2f> 27:<Y@Hole_2>" },
        { "$<U$>$$<U>", "0:$<U$>$$ 5:<U>" },
        { "$=$~C 5 > 3", "0:$=$~C 5 > 3" },
        { "a < b<U>", "0:a  -1:< 0: b 5:<U>" },
        { "<U\n>", "-1:< 0:U\n>" },
        { "<&14><D2x><U1><>", "-1:<&14> -1:<D2x> -1:<U1> -1:<>" },
    };
    for (const auto& [text, tokens] : texts)
        EXPECT_EQ(Describe(text), tokens) << text;
}

TEST(Markup, EndsAtTheFirstErrorUnlessItReadsOn)
{
    // Without reading on, the text before the error still comes out. The next call returns null
    // and raises the error state, and further calls keep returning null.
    TC_PARSE_search search("a<&14>b");
    EXPECT_TRUE(search.Next());
    EXPECT_FALSE(search.HasError());
    EXPECT_FALSE(search.Next());
    EXPECT_TRUE(search.HasError());
    EXPECT_FALSE(search.Next());
}

TEST(Markup, TellsWhatAReferenceNames)
{
    struct Row {
        const char *text, *name, *value;
        ReferenceKind kind;
    };
    // The name runs to the end of the token, so it may hold spaces and further @ signs: after the
    // object number 12, "MAIL@HOME" is one name. For an expression, what follows the second @ is
    // the format. An escaped bracket doesn't close the token, and the name comes out without its
    // escape.
    const Row rows[] = {
        { "<W$=@TITLE 1>", "TITLE 1", "", ReferenceKind::partAttribute },
        { "<W@12@MAIL@HOME>", "MAIL@HOME", "12", ReferenceKind::objectAttribute },
        { "<W@TITLE>", "TITLE", "", ReferenceKind::typedAttribute },
        { "<X@width@%.2f>", "width", "%.2f", ReferenceKind::expression },
        { "<W!ZONE>", "ZONE", "", ReferenceKind::keyword },
        { "<Y@A$>B>", "A>B", "", ReferenceKind::none },
    };
    for (const Row& row : rows) {
        TC_PARSE_search search(row.text);
        const TC_PARSE_token_s* token = search.Next();
        ASSERT_TRUE(token) << row.text;
        EXPECT_EQ(token->name, row.name);
        EXPECT_EQ(token->value, row.value);
        EXPECT_EQ(token->reference, row.kind);
    }
}

TEST(Markup, KnowsTheFormattingAtAPosition)
{
    const UString text = "é<D1>b<D3>c<D>d<D><I0.000000>e<I><U>f";
    // Searches for lowercase letters, which can't match inside the uppercase tokens of this text.
    const auto boldAndUnderlined = [&](const char* before) {
        const auto states = Annot::ComputeTokenStates(
            text, static_cast<int>(text.find(before, 0)), { TC_PARSE_bold, TC_PARSE_italic, TC_PARSE_underline });
        return states[0] + "," + states[1] + "," + states[2];
    };
    EXPECT_EQ(boldAndUnderlined("b"), "1,,");
    EXPECT_EQ(boldAndUnderlined("c"), "3,,");
    // Formatting nests: the closing token after c ends only D3, which brings back the 1 of the
    // outer pair.
    EXPECT_EQ(boldAndUnderlined("d"), "1,,");
    EXPECT_EQ(boldAndUnderlined("e"), ",0.000000,");
    // Underline has no value of its own, so being on reads as "1". The slant has been closed by
    // now and reads empty.
    EXPECT_EQ(boldAndUnderlined("f"), ",,1");
}

TEST(Markup, FormattingOfASelectionGoesWithoutATouchOfItsSurroundings)
{
    struct Row {
        const char *before, *after;
        TC_PARSE_token_type_t type;
    };
    // Tokens of the given type leave the selection, but the text around it must look as before. In
    // the third row the closing token moves ahead of the selection, so a stays bold; in the fourth
    // the opening token moves behind it for d. Pairs wholly outside, tokens of other types and
    // stray brackets stay.
    const Row rows[] = {
        { "a[b<D1>c<D>d]e", "a[bcd]e", TC_PARSE_bold },
        { "[a<U>b<U>]<U>c<U>", "[ab]<U>c<U>", TC_PARSE_underline },
        { "<D1>a[b<D>c]d", "<D1>a<D>[bc]d", TC_PARSE_bold },
        { "a[b<D1>c]d<D>", "a[bc]<D1>d<D>", TC_PARSE_bold },
        { "<U>a[b<U>c]d", "<U>a<U>[bc]d", TC_PARSE_underline },
        { "[é<U>]\n<D1>x<D>", "[é]<U>\n<D1>x<D>", TC_PARSE_underline },
        { "a[<D1>b<D>]c", "a[<D1>b<D>]c", TC_PARSE_italic },
        { "[a < b]", "[a < b]", TC_PARSE_none },
    };
    for (const Row& row : rows) {
        Tests::MarkedText text(row.before);
        // Changes the text and both ends of the selection in place, so that Write can show where
        // the selection went.
        Annot::RemoveTokens(text.text, row.type, text.start, text.end);
        EXPECT_EQ(text.Write(), row.after);
    }
}

TEST(Markup, TextIsLegalWhenItsTokensAreKnownAndItsFramesClosed)
{
    // A frame must be closed, can't be closed without having been opened, and can't contain
    // another. A token must be complete within its line, which is why one split over two lines
    // fails. A bare bracket is illegal where its escaped form is fine.
    const std::pair<TEXT_lines_s, bool> texts[] = {
        { {}, true },
        { { "CHAMFER", "", "<O>5 $< 6" }, true },
        { { "<&70><+><&10><+>0.1<&90> <&60><&80><&90>" }, true },
        { { "5 < 6" }, false },
        { { "<&14>" }, false },
        { { "<U", ">" }, false },
        { { "<&70><+>A" }, false },
        { { "A<&90>" }, false },
        { { "<&70><&60><&90><&90>" }, false },
        { { "<W$=@TITLE>" }, true },
        { { "<W@TITLE>" }, false },
    };
    // Each pair is copied out of the constant array, because the call takes lines that it may
    // rewrite.
    for (auto [lines, isLegal] : texts)
        EXPECT_EQ(ANN_TEXT_preprocess_text(lines, NULL_TAG, textAlgorithmVersion), isLegal) << TEXT_join_lines(lines);
}

TEST(Markup, PlaceholderOfAFrameIsLegalOnlyInTheTextAroundIt)
{
    const auto isLegal = [](TEXT_lines_s lines, bool surroundsFrame) {
        return ANN_TEXT_preprocess_text(lines, NULL_TAG, textAlgorithmVersion, nullptr, surroundsFrame);
    };
    EXPECT_TRUE(isLegal({ "2X", Annot::framePlaceholder }, true));
    EXPECT_FALSE(isLegal({ "2X", Annot::framePlaceholder }, false));
    // One placeholder is the limit, even in the text around a frame.
    EXPECT_FALSE(isLegal({ Annot::framePlaceholder, Annot::framePlaceholder }, true));
}

TEST(Markup, LosesControlCharactersButKeepsTabs)
{
    // The last two bytes are one control character in UTF-8, U+0085. A line that loses all its
    // characters remains as an empty line.
    TEXT_lines_s lines { "a\r\tb", "\x1b\xc2\x85" };
    bool removed = false;
    EXPECT_TRUE(ANN_TEXT_preprocess_text(lines, NULL_TAG, textAlgorithmVersion, &removed));
    EXPECT_TRUE(removed);
    EXPECT_EQ(lines, (TEXT_lines_s { "a\tb", "" }));
    // The flag is still true from the first run, so this shows that the call also resets it when
    // nothing is removed.
    ANN_TEXT_preprocess_text(lines, NULL_TAG, textAlgorithmVersion, &removed);
    EXPECT_FALSE(removed);
}

TEST(Markup, ReferencesShowTheValueOfWhatTheyName)
{
    const Tag part = Headless::CreatePart("bracket");
    Headless::SetAttribute(part, "MATERIAL", "STEEL");
    const Tag width = EXP_expression::Create(part, "width", 12.5)->GetTag();
    // The same attribute with another value on another owner, so that a mix-up of part and object
    // would show.
    Headless::SetAttribute(width, "MATERIAL", "BRASS");
    EXP_expression::Create(part, "length", 1234567.25);
    EXP_expression::Create(part, "third", 10.0 / 3);
    // Without a format, at most six decimals are shown and trailing zeros are dropped: 12.5 stays
    // "12.5" and a third of ten is "3.333333". A missing owner or attribute gives no value, which
    // differs from an empty one.
    const std::pair<UString, std::optional<UString>> references[] = {
        { "<W$=@MATERIAL>", "STEEL" },
        { "<W$=@COLOUR>", std::nullopt },
        { STR_format("<W@%u@MATERIAL>", width), "BRASS" },
        { STR_format("<W@%u@COLOUR>", width), std::nullopt },
        { "<X@width@%.3f>", "12.500" },
        { "<X@width@>", "12.5" },
        { "<X@length@>", "1234567.25" },
        { "<X@third@>", "3.333333" },
        { "<X@height@>", std::nullopt },
    };
    // The search is a temporary that lasts until the end of the full expression, so its token is
    // used up within it.
    for (const auto& [text, value] : references)
        EXPECT_EQ(Annot::AskReferenceValue(*TC_PARSE_search(text).Next(), part), value) << text;
}

TEST(FrameCheck, NamesTheFirstFault)
{
    struct Row {
        const char* text;
        int standard;
        const char* verdict;
    };
    constexpr int of1982 = 1, any = 3;
    // The third and fourth rows hold the same frame, and only the standard decides the verdict. In
    // the sixth a letter stands where the tolerance belongs, and in the last a modifier stands
    // without its letter.
    const Row rows[] = {
        { "<&70><+><&10><+><O>0.1<M><+>A<+>B<M><+>C<+><&90>", of1982, "The GD&T symbol is valid" },
        { "<&60><+><&5><+>0.1<+>A<+><&80><+>0.05<+><&90>", any, "The GD&T symbol is valid" },
        { "<&70><+><&5><+>0.1<&U>0.05<+><&90>", any, "The GD&T symbol is valid" },
        { "<&70><+><&5><+>0.1<&U>0.05<+><&90>", of1982, "The standard doesn't know one of the modifiers" },
        { "<&70><+>A<+><&90>", any, "A geometric characteristic must come first" },
        { "<&70><+><&10><+>A<+><&90>", any, "A tolerance must follow the characteristic" },
        { "<&70><+><&10><&90>", any, "A tolerance must follow the characteristic" },
        { "<&70><+><&10><+>0.1<+>A<+>B<+>C<+>D<+><&90>", any, "A frame refers to three datums at most" },
        { "<&70><+><&10><+>0.1<+><M><+><&90>", any, "A datum reference needs a letter" },
    };
    for (const Row& row : rows) {
        // Zero means only that the check could run; a faulty frame returns it too. The verdict is
        // the latest message, since those of earlier rows stay in the log.
        EXPECT_EQ(VCHECK_check_gdt(row.text, row.standard), 0);
        EXPECT_EQ(MessageLog::Get().AskShown().back().text, row.verdict) << row.text;
    }
    // Text with an unknown token, or without any frame, can't be checked at all and returns
    // something other than zero.
    EXPECT_NE(VCHECK_check_gdt("<&70><&14><&90>", any), 0);
    EXPECT_NE(VCHECK_check_gdt("A", any), 0);
}

// Whatever stands in a text, its tokens are the whole text in order.
TEST(Markup, SurvivesAnyText)
{
    // Mixes whole tokens with halves, escapes, lone bytes of broken UTF-8 and numbers beyond the
    // usual ranges.
    const char* corpus[] = { "<", ">", "$", "$<", "$>", "<>", "<$", "<U>", "<D1>", "<D>", "<I0>", "<I-1e300>", "<&70>",
        "<+>", "<&90>", "<&80>", "<R1!2>", "<%A>", "<%>", "<W$=@T>", "<W@1@T>", "<W@@>", "<W@>", "<X@@>", "<X@a@b@c>",
        "<Y@a>", "<!FCF", "<!KEY=1>", "é", "\xff", "\xc3", "\n", "\x01", "text", "0.1", "<C99999999999999999999>" };
    // The default seed gives the same texts on each run, so a failure can be repeated.
    std::mt19937 random;
    const auto below = [&](std::size_t count) { return random() % count; };

    for (int round = 0; round < 2000; round++) {
        std::string text;
        for (std::size_t count = below(30); count > 0; count--)
            text += corpus[below(std::size(corpus))];
        // Overwrites up to three bytes with values from 1 to 255, so no zero byte gets in. The
        // check for an empty text also keeps below from dividing by zero.
        for (std::size_t count = below(4); count > 0 && !text.empty(); count--)
            text[below(text.size())] = static_cast<char>(below(255) + 1);

        std::string tokens;
        int position = 0;
        TC_PARSE_search search(text, true);
        while (const TC_PARSE_token_s* token = search.Next()) {
            // A token must start where the last one ended, which rules out gaps and overlaps.
            ASSERT_EQ(token->first, position);
            position = token->last;
            tokens += token->text.utf8_str();
        }
        ASSERT_EQ(tokens, text);

        // Position is now the length of the text. The added 1 makes its end a possible choice:
        // with length 10 and start 7, the end falls between 7 and 10.
        int selectionStart = static_cast<int>(below(position + 1));
        int selectionEnd = selectionStart + static_cast<int>(below(position - selectionStart + 1));
        UString changed = text;
        Annot::RemoveTokens(changed, TC_PARSE_underline, selectionStart, selectionEnd);
        ASSERT_LE(selectionStart, selectionEnd);

        TEXT_lines_s lines = TEXT_split_lines(text);
        const bool isLegal = ANN_TEXT_preprocess_text(lines, NULL_TAG, textAlgorithmVersion);
        // Runs on the lines as the first call left them, so cleaning a text must not change
        // whether it is legal.
        ASSERT_EQ(ANN_TEXT_preprocess_text(lines, NULL_TAG, textAlgorithmVersion), isLegal);
        ASSERT_LE(VCHECK_check_gdt(text, 1), 1);
        // Keeps the messages of 2000 rounds from piling up.
        MessageLog::Get().Clear();
    }
}

}

}
