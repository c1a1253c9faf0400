/*
 * Draws a search field that keeps the text being typed in its own state and hands it over only on
 * submit. Typing changes `typed` alone; the search key passes it to `onSearch` and then sends a
 * tracking event with the account, bucket and device ids. The clear button, drawn only while there
 * is text, empties the field, and the parent can overwrite the text by passing another
 * `searchTerm`.
 */
import { useRef, useState } from 'react';
import { Image, TextInput, type TextInputInstance, View } from 'react-native';
import { Tracker } from '@/Analytics/Tracker';
import { toGaPiwikData } from '@/Analytics/toGaPiwikData';
import { EVT_ACTION, EVT_CATEGORY } from '@/Analytics/trackingTables';
import { Button } from '@/Components/Button';
import { testProps } from '@/Components/testProps';
import { useTexts } from '@/I18n/translator';
import { getDeviceId } from '@/Platform/device';
import { useStore } from '@/Store/hooks';
import { searchScreenStyle } from '@/Themes/ApplicationStyles';
import { Colors } from '@/Themes/Colors';
import { Images } from '@/Themes/Images';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';

type Props = {
  /** The term that was searched for; a new one replaces what the reader has typed. */
  searchTerm?: string;
  placeholder?: string;
  testIdScreenName: string;
  onSearch?: (term: string) => void;
  onClearSearchTerm?: () => void;
};

/** The field in which the reader types what to search for. */
export function SearchInputBar({
  searchTerm = '',
  placeholder,
  testIdScreenName,
  onSearch,
  onClearSearchTerm,
}: Props) {
  const t = useTexts();
  const style = useThemeStyle(styles);
  const { getState } = useStore();
  const input = useRef<TextInputInstance>(null);
  const [given, setGiven] = useState(searchTerm);
  const [typed, setTyped] = useState(searchTerm);
  // Setting state during the render makes React render again at once, before the old text reaches
  // the screen. `given` holds the term taken over last and must change too, or the condition would
  // stay true and the renders would never end. With `given` at 'a' and 'abc' typed, a new term 'b'
  // sets both to 'b', while another render with 'a' leaves 'abc' alone.
  if (given !== searchTerm) {
    setGiven(searchTerm);
    setTyped(searchTerm);
  }

  const submit = () => {
    // An empty field neither searches nor tracks.
    if (!typed) return;
    onSearch?.(typed);
    // Read at the moment of the search, so that the event carries the current account and bucket.
    const { app, session } = getState();
    const payload = toGaPiwikData({
      accountId: session.profile?.accountId ?? null,
      bucketId: app.bucketId,
      anonymousid: getDeviceId(),
      searchText: typed,
    });
    Tracker.trackEvent(EVT_CATEGORY.SEARCH_BAR, EVT_ACTION.SEARCH, payload);
  };
  const clear = () => {
    // The field stays empty even if the parent keeps passing the old `searchTerm`, because `given`
    // still equals it.
    setTyped('');
    // The pressed button disappears with the text, so the focus returns to the field for the next
    // term.
    input.current?.focus();
    onClearSearchTerm?.();
  };

  const hint = placeholder ?? t('searchPlaceholder');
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
          autoFocus
          autoCorrect={false}
          returnKeyType="search"
          style={style.textInput}
          onChangeText={setTyped}
          onSubmitEditing={submit}
          {...testProps(`${testIdScreenName}-searchBar-input`)}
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

const styles = StyleFactory.createStyle((theme) => {
  const { container, textInput, searchIcon } = searchScreenStyle(theme);
  return {
    bar: { ...container, flex: 1, justifyContent: 'center' },
    // The clear button stands in the room on the right.
    field: { marginLeft: 10, marginRight: 30 },
    // The caret shows where the reader writes; a browser would draw a ring too.
    textInput: { ...textInput, paddingVertical: 0, outlineWidth: 0 },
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
