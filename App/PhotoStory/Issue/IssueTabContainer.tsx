import { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { NewsList } from '@/Lists';
import { useIsScreenSeen } from '@/Navigation/useIsScreenSeen';
import { ListType } from '@/News';
import { belowNewsHeader, NewsTab } from '@/Search';
import { Metrics } from '@/Themes/Metrics';

/** The second tab: all issues. */
export function IssueTabContainer() {
  const isSeen = useIsScreenSeen();
  const header = useAutoHiddenHeader(Metrics.vxHeaderHeight);
  return (
    <NewsTab header={header}>
      <NewsList
        listType={ListType.ISSUE}
        isActive={isSeen}
        {...belowNewsHeader}
        scrollProps={header.scrollProps}
      />
    </NewsTab>
  );
}
