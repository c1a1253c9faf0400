import { useEffect, useEffectEvent, useState } from 'react';
import { Keyboard, View } from 'react-native';
import { UpperShadow } from '@/Components/Header/Shadows';
import { ToastContainer } from '@/Components/Toasts/ToastContainer';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { useScreen } from '@/Navigation/useNavigation';
import { useDispatch, useStore } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { SearchHeader } from './SearchHeader';
import { SearchInitialView } from './SearchInitialView';
import { SearchActions } from './SearchRedux';
import { SearchResults } from './SearchResults';
import { useSearchTracking } from './SearchTracking';

/** Finds articles by a term that the reader types, taps or brings along in a link. */
export function SearchScreen() {
  const style = useThemeStyle(styles);
  const dispatch = useDispatch();
  const { getState } = useStore();
  const tracking = useSearchTracking();
  const { params } = useScreen<'Search'>();
  /** The term is empty until there is one. What a link brings is not the reader's own. */
  const [asked, setAsked] = useState(() => ({ term: termOf(params?.keywords), isOwn: false }));

  const request = (next = asked) => void dispatch(SearchActions.request(next.term, next));
  const ask = (next: typeof asked) => {
    Keyboard.dismiss();
    setAsked(next);
    tracking.search(next.term);
    request(next);
  };
  const search = (term: string) => ask({ term, isOwn: true });

  const open = useEffectEvent(() => {
    tracking.open();
    if (asked.term) ask(asked);
  });
  useEffect(() => open(), []);

  // Another search screen, which a link has opened over this one, leaves its own results behind.
  const isSeen = useIsScreenFocused();
  const comeBack = useEffectEvent(() => {
    const { relevance } = getState().search;
    if (asked.term && relevance.searchTerm !== asked.term) request();
  });
  useEffect(() => {
    if (isSeen) comeBack();
  }, [isSeen]);

  return (
    <View style={style.screen}>
      <SearchHeader
        searchTerm={asked.term}
        onSearch={search}
        onClearSearchTerm={() => setAsked({ ...asked, term: '' })}
      />
      <UpperShadow containerStyle={style.body}>
        {asked.term ? (
          <SearchResults searchTerm={asked.term} request={request} onTryAgain={() => ask(asked)} />
        ) : (
          <SearchInitialView onPressLabel={search} />
        )}
        <ToastContainer />
      </UpperShadow>
    </View>
  );
}

/** Links may carry it with the escapes of a whole address; broken ones are searched for as they stand. */
function termOf(keywords = ''): string {
  try {
    return decodeURI(keywords);
  } catch {
    return keywords;
  }
}

const styles = StyleFactory.createStyle(({ colors }) => ({
  screen: { flex: 1, backgroundColor: colors.background },
  // Android draws its buttons over the screen.
  body: { flex: 1, marginBottom: Metrics.bottomSafeAreaPadding },
}));
