import { useAutoHiddenHeader } from '@/Components/Header/useAutoHiddenHeader';
import { NewsList } from '@/Lists';
import { useScreen } from '@/Navigation/useNavigation';
import { ListType } from '@/News';
import { belowNewsHeader, NewsTab } from '@/Search';
import { useSelector } from '@/Store/hooks';
import { Metrics } from '@/Themes/Metrics';

/** The second tab: all issues. */
export function IssueTabContainer() {
  const { key } = useScreen();
  const isSeen = useSelector(({ navigation }) => navigation.currentRouteKey === key);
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
