/*
 * Stacks the search history, if there is any, above the popular terms. A tap on a term of either
 * list ends in `onPressLabel`, except while the history is being edited.
 */
import { ScrollView } from 'react-native';
import { useTranslate } from '@/I18n/translator';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { LabelList, ListHeader } from './LabelList';
import { SearchHistoryView } from './SearchHistoryView';

/** Shown before a search: the user's earlier terms, and popular ones. */
export function SearchInitialView({ onPressLabel }: { onPressLabel: (term: string) => void }) {
  const t = useTranslate();
  const hotTags = useSelector((state) => state.hotTags.tags);
  // Applied after duplicates are removed: with a count of 3, the tags a, b, a, c still give three
  // labels.
  const count = useSelector(({ app }) => app.appConfig.hotSearchKeywordCount);
  const hasHistory = useSelector(({ searchHistory }) => searchHistory.searchTerms.length > 0);
  // With `handled`, a tap on a label works at once while the keyboard is open, instead of only
  // closing it.
  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={content}>
      {hasHistory && <SearchHistoryView onPressLabel={onPressLabel} />}
      <ListHeader title={t('popularSearch')} />
      <LabelList items={[...new Set(hotTags)].slice(0, count)} onPressItem={onPressLabel} />
    </ScrollView>
  );
}

const content = { paddingHorizontal: Metrics.spaceHorizontal, paddingBottom: 17 };
