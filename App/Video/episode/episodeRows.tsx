import type { ReactElement } from 'react';
import { ArticleTeasers, ContentBlock } from '@/Blocks';
import { isNewsProgramme, type OttTab } from '../programme';
import type { Episode } from './Episode';
import { EpisodeFilm } from './EpisodeFilm';
import type { EpisodeReports } from './episodeReports';
import { OttVideoDetailHeader } from './OttVideoDetailHeader';
import { ToArticleButton } from './ToArticleButton';

type Shown = { episode: Episode; tab: OttTab; reports: EpisodeReports };

/** The film, its title, and what there is to read. A news programme leads to its article instead. */
export const episodeRows = ({ episode, tab, reports }: Shown): ReactElement[] => [
  ...(episode.video ? [<EpisodeFilm key="film" episode={episode} video={episode.video} />] : []),
  <OttVideoDetailHeader key="title" episode={episode} code={tab.code} />,
  ...(isNewsProgramme(tab.code)
    ? [<ToArticleButton key="article" {...{ episode, tab, reports }} />]
    : text(episode, tab)),
];

const text = ({ teaser, blocks }: Episode, { color }: OttTab) => [
  <ArticleTeasers key="teaser" teasers={teaser} borderLeftColor={color || undefined} />,
  ...blocks
    .filter(({ blockType }) => blockType === 'text')
    .map((block, at) => <ContentBlock key={`text ${String(at)}`} block={block} />),
];
