/*
 * Turns an issue into a list of ready-made row elements and owns the open state of the teaser. A
 * toggle changes that state, which rebuilds the rows and so reaches the cover.
 */
import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { List } from '@/Components/List/List';
import { StyleFactory } from '@/Themes/StyleFactory';
import { useThemeStyle } from '@/Themes/ThemeContext';
import type { IssueDetail } from './Issue';
import type { IssueTracking } from './IssueTracking';
import { createIssueRows } from './issueRows';

type Props = { issue: IssueDetail; tracking: IssueTracking };

/** The list of an issue's cover, blocks and ads. */
export function IssueDetailContent({ issue, tracking }: Props) {
  const style = useThemeStyle(styles);
  const [isTeaserOpen, setTeaserOpen] = useState(false);
  // The event is sent by the cleanup, so it fires on unmount and also if the tracking object
  // changes. The parent has to keep that object stable between renders.
  useEffect(() => () => tracking.trackBack(), [tracking]);

  const rows = useMemo(() => {
    // Opening sends an event, closing doesn't. The handler captures isTeaserOpen, so the memo must
    // list it as a dependency; otherwise a second tap would open the teaser again.
    const onToggle = () => {
      if (!isTeaserOpen) tracking.trackReadMore();
      setTeaserOpen(!isTeaserOpen);
    };
    return createIssueRows({ issue, tracking, teaser: { isOpen: isTeaserOpen, onToggle } });
  }, [issue, tracking, isTeaserOpen]);
  return (
    <List
      data={rows}
      renderItem={renderRow}
      keyExtractor={getRowKey}
      // Keeps the scroll position when an ad above the visible rows loads.
      maintainVisibleContentPosition={{ minIndexForVisible: 0 }}
      style={style.page}
    />
  );
}

const renderRow = ({ item }: { item: ReactElement }) => item;
/**
 * Rows need unique keys, because elements without one would all share the empty fallback.
 */
const getRowKey = ({ key }: ReactElement) => key ?? '';

const styles = StyleFactory.createStyle(({ colors }) => ({
  page: { flex: 1, backgroundColor: colors.background },
}));
