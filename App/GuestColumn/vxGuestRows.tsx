/*
 * Turns a post and its comments into the rows of its page. Each entry of `sections` creates the
 * content of one part from the same `PageContent`, and `buildVxGuestRows` passes the table to
 * `buildRows`.
 */
import type { ReactElement } from 'react';
import { View } from 'react-native';
import { ContentBlock } from '@/Blocks';
import { buildRows, oneRowPerItem, type Section } from '@/Reading/views';
import { VxGuestArticleHeader } from './VxGuestArticleHeader';
import { VxGuestArticleTags } from './VxGuestArticleTags';
import type { VxGuestDetail } from './VxGuestDetail';
import { VxGuestNotice } from './VxGuestNotice';

type PageContent = { post: VxGuestDetail; comments: readonly ReactElement[] };

/** The sections of a post, from top to bottom. */
const sections: Record<string, Section<PageContent>> = {
  header: ({ post }) => <VxGuestArticleHeader post={post} />,
  block: oneRowPerItem(
    ({ post }) => post.blocks ?? [],
    ({ block }) => <ContentBlock block={block} />,
  ),
  // An empty `tag` gives false instead of an element, so nothing is rendered.
  tags: ({ post }) => post.tag !== '' && <VxGuestArticleTags post={post} />,
  notice: () => <VxGuestNotice />,
  end: () => <View />,
  // The comments are already elements, so they are passed on as they are.
  comments: ({ comments }) => comments,
};

export const buildVxGuestRows = (page: PageContent) => buildRows(sections, page);
