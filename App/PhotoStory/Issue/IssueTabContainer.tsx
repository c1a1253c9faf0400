import { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { NewsList } from '@/Lists';
import { useIsScreenFocused } from '@/Navigation/useIsScreenFocused';
import { ListType } from '@/News';
import { NewsTab, newsHeaderSpacerProps } from '@/Search';
import { Metrics } from '@/Themes/Metrics';

/** The second tab: all issues. */
export function IssueTabContainer() {
  const isSeen = useIsScreenFocused();
  const header = useAutoHiddenHeader(Metrics.vxHeaderHeight);
  return (
    <NewsTab header={header}>
      <NewsList
        listType={ListType.ISSUE}
        isActive={isSeen}
        {...newsHeaderSpacerProps}
        scrollProps={header.scrollProps}
      />
    </NewsTab>
  );
}
