import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { List } from '@/Components/List/List';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { IssueDetail } from './Issue';
import type { IssueReports } from './IssueTracking';
import { issueRows } from './issueRows';

type Props = { issue: IssueDetail; reports: IssueReports };

/** The cover of an issue, and its blocks with ads between them. */
export function IssueDetailContent({ issue, reports }: Props) {
  const style = useThemeStyle(styles);
  const [isTeaserOpen, setTeaserOpen] = useState(false);
  useEffect(() => () => reports.back(), [reports]);

  const rows = useMemo(() => {
    const onToggle = () => {
      if (!isTeaserOpen) reports.readMore();
      setTeaserOpen(!isTeaserOpen);
    };
    return issueRows({ issue, reports, teaser: { isOpen: isTeaserOpen, onToggle } });
  }, [issue, reports, isTeaserOpen]);
  return (
    <List
      data={rows}
      renderItem={renderRow}
      keyExtractor={keyOf}
      // What arrives above the line that is read leaves that line where it is.
      maintainVisibleContentPosition={{ minIndexForVisible: 0 }}
      style={style.page}
    />
  );
}

const renderRow = ({ item }: { item: ReactElement }) => item;
const keyOf = ({ key }: ReactElement) => key ?? '';

const styles = StyleFactory.createStyle(({ colors }) => ({
  page: { flex: 1, backgroundColor: colors.background },
}));
