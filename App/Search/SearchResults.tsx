import { useState } from 'react';
import { Text } from 'react-native';
import { LoadingOrError } from '@/Components/LoadingOrError';
import { ArticleListSkeleton } from '@/Components/Skeletons/Skeletons';
import { useTranslate } from '@/I18n/translator';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import { SearchResultList } from './SearchResultList';

type Props = {
  searchTerm: string;
  /** Sends the search once more. */
  request: () => void;
  /** The reader searches once more. */
  onTryAgain: () => void;
};

/** What was found, or why there is nothing to see. */
export function SearchResults({ searchTerm, request, onTryAgain }: Props) {
  const t = useTranslate();
  const style = useThemeStyle(styles);
  const found = useSelector(({ search }) => search.relevance);
  // What a search before this one has left is no answer to it, though the words are the same.
  const [left] = useState(found);
  const isOther = found === left || found.searchTerm !== searchTerm;
  if (found.results.length && !isOther) return <SearchResultList {...found} />;
  const isOnItsWay = isOther || found.searching;
  if (!isOnItsWay && found.error === null) {
    return <Text style={style.nothing}>{t('noSearchResult')}</Text>;
  }
  return (
    <LoadingOrError
      problem={isOnItsWay ? null : found.error}
      reason="networkIssue"
      onAutoRetry={request}
      onPress={onTryAgain}
    >
      <ArticleListSkeleton itemNumber={8} />
    </LoadingOrError>
  );
}

const styles = StyleFactory.createStyle(({ style }) => ({
  nothing: {
    ...style.h3,
    marginTop: 20,
    paddingHorizontal: Metrics.spaceHorizontal,
    paddingVertical: Metrics.spaceVertical,
    textAlign: 'center',
  },
}));
