/*
 * Connects a news list of issues to a header that reacts to scrolling. The same header object goes
 * to the tab and, as scroll props, to the list; without the latter the header would get no scroll
 * events from it.
 */
import { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { NewsList } from '@/Lists';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { ListType } from '@/News';
import { NewsTab, newsHeaderSpacerProps } from '@/Search';
import { Metrics } from '@/Themes/Metrics';

/** The second tab: the list of all issues. */
export function IssueTabContainer() {
  const isFocused = useIsScreenFocused();
  const header = useAutoHiddenHeader(Metrics.vxHeaderHeight);
  return (
    <NewsTab header={header}>
      <NewsList
        listType={ListType.ISSUE}
        isActive={isFocused}
        {...newsHeaderSpacerProps}
        scrollProps={header.scrollProps}
      />
    </NewsTab>
  );
}
