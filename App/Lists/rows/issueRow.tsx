/*
 * Shows an issue as a big image card and opens it on the issue screen. It defines no `Item`, so
 * lists with the `plain` layout leave issues out, and no `getTapEvent`, so taps send the default
 * event.
 */
import { getIssueUrlById } from '@/Backend/webUrls';
import { getSizedImageUrl } from '@/Components/Images/MediaHelpers';
import { t } from '@/I18n/translator';
import { useTimeAgo } from '@/I18n/useTimeAgo';
import { parseIssue } from '@/News';
import { BigImageCard } from '../cards/BigImageCard';
import type { RowKind, RowProps } from '../rowKinds';
import { getCardProps } from './getCardProps';

export const issueRow: RowKind<'issue'> = {
  parse: parseIssue,
  Card: IssueCard,
  // The title travels with the id, and a `null` host in the app config becomes `undefined`.
  getDestination: ({ data: { issueId, title } }, _, { app }) => [
    'IssueDetail',
    { issueId, issueTitle: title, webHost: app.appConfig.webHost ?? undefined },
  ],
  getTrackedIds: ({ data: { issueId } }) => ({ issueId }),
  getContentType: ({ data }) => data.contentType,
  getShareContent: ({ data: { issueId, title } }, webHost) => ({
    url: getIssueUrlById(issueId, webHost),
    message: title,
  }),
};

function IssueCard(row: RowProps<'issue'>) {
  const issue = row.entry.data;
  // For the issue type, `||` also replaces an empty publish name with the translated word, which
  // `??` would keep.
  return (
    <BigImageCard
      {...getCardProps(row)}
      title={issue.title}
      imageUri={getSizedImageUrl(issue.mainImage, 'large')}
      issueType={issue.issueType.publishName || t('issues')}
      mainCategory={issue.zonePublishName}
      publishTime={useTimeAgo(issue.publishTime)}
      tags={issue.tags}
      isSponsored={issue.isSponsored}
      isFeatured={issue.isFeatured}
    />
  );
}
