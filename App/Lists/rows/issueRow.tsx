import { getIssueUrlById } from '@/Backend/webAddresses';
import { getPictureUrl } from '@/Components/Pictures/MediaHelpers';
import { t } from '@/I18n/translator';
import { useAge } from '@/I18n/useAge';
import { readIssue } from '@/News';
import { BigImageCard } from '../cards/BigImageCard';
import type { RowKind, RowProps } from '../rowKinds';
import { cardOf } from './cardOf';

export const issueRow: RowKind<'issue'> = {
  read: readIssue,
  Card: IssueCard,
  open: ({ data: { issueId, title } }, _, { app }) => [
    'IssueDetail',
    { issueId, issueTitle: title, webHost: app.appConfig.webHost ?? undefined },
  ],
  ids: ({ data: { issueId } }) => ({ issueId }),
  contentType: ({ data }) => data.contentType,
  share: ({ data: { issueId, title } }, webHost) => ({
    url: getIssueUrlById(issueId, webHost),
    message: title,
  }),
};

function IssueCard(row: RowProps<'issue'>) {
  const issue = row.entry.data;
  return (
    <BigImageCard
      {...cardOf(row)}
      title={issue.title}
      imageUri={getPictureUrl(issue.mainImage, 'large')}
      issueType={issue.issueType.publishName || t('issues')}
      mainCategory={issue.zonePublishName}
      publishTime={useAge(issue.publishTime)}
      tags={issue.tags}
      isSponsored={issue.isSponsored}
      isFeatured={issue.isFeatured}
    />
  );
}
