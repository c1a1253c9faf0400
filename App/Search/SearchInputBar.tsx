/*
 * Holds the text that the user is typing, apart from the search term that the parent holds. Typing
 * changes only the local text; the parent hears of it on submit or clear. In the other direction,
 * a changed `searchTerm` overwrites the local text.
 */
import { useRef, useState } from 'react';
import { Image, TextInput, type TextInputInstance, View } from 'react-native';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTranslate } from '@/I18n/translator';
import { searchScreenStyle } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { useSearchTracking } from './SearchTracking';

type Props = {
  /** The current search term. When it changes, it replaces the text in the field. */
  searchTerm?: string;
  onSearch: (term: string) => void;
  onClearSearchTerm: () => void;
};

/** The text field for search terms. */
export function SearchInputBar({ searchTerm = '', onSearch, onClearSearchTerm }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const { submitTyped } = useSearchTracking();
  const input = useRef<TextInputInstance>(null);
  const [lastSearchTerm, setLastSearchTerm] = useState(searchTerm);
  const [typed, setTyped] = useState(searchTerm);
  // Setting state while rendering makes React render again before it shows anything, so the old
  // text does not flash up. `lastSearchTerm` has to be updated too, or this would repeat
  // endlessly. Without the comparison, each render would undo what the user has typed.
  if (lastSearchTerm !== searchTerm) {
    setLastSearchTerm(searchTerm);
    setTyped(searchTerm);
  }

  const submit = () => {
    // Stops only an empty text. Spaces are neither trimmed nor refused.
    if (!typed) return;
    onSearch(typed);
    submitTyped(typed);
  };
  const clear = () => {
    // Emptied here because the prop may already be empty, for example if the user typed without
    // searching. It would then not change, and the text would stay.
    setTyped('');
    // The tap was on the button, so the field needs the focus back for the next term.
    input.current?.focus();
    onClearSearchTerm();
  };

  const hint = t('searchPlaceholder');
  return (
    <View style={style.bar}>
      <View style={style.field}>
        <TextInput
          ref={input}
          accessibilityLabel={hint}
          value={typed}
          placeholder={hint}
          placeholderTextColor={Colors.vx_search_placeholderbkColor}
          underlineColorAndroid={Colors.androidTextInputUnderline}
          // Open the keyboard, unless the screen was opened by a link that contains a search term.
          autoFocus={!searchTerm}
          autoCorrect={false}
          returnKeyType="search"
          allowFontScaling={false}
          style={style.textInput}
          onChangeText={setTyped}
          onSubmitEditing={submit}
          {...testProps('searchResult-searchBar-input')}
        />
        <Image source={Images.vxSearch} style={style.searchIcon} />
      </View>
      {typed !== '' && (
        <Button label={t('screenReader.clear')} style={style.clear} onPress={clear}>
          <Image source={Images.ottCloseDim} style={style.clearIcon} />
        </Button>
      )}
    </View>
  );
}

/**
 * The field's right margin and the clear button are both 30 points wide. Change them together, or
 * long text runs under the button.
 */
const styles = StyleFactory.createStyle((theme) => {
  const { container, textInput, searchIcon } = searchScreenStyle(theme);
  return {
    bar: { ...container, flex: 1, justifyContent: 'center' },
    // The right margin leaves space for the clear button.
    field: { marginLeft: 10, marginRight: 30 },
    textInput: { ...textInput, paddingVertical: 0 },
    searchIcon,
    clear: {
      position: 'absolute',
      right: 0,
      width: 30,
      height: 30,
      alignItems: 'center',
      justifyContent: 'center',
    },
    clearIcon: { width: 12, height: 12 },
  };
});
