import { memo } from 'react';
import { type Block, getBlockComponent } from './blockKinds';

/** Renders a content block of any type. Wrap it in a `BlockContextProvider`. */
export const ContentBlock = memo(({ block }: { block: Block }) => {
  const BlockComponent = getBlockComponent(block);
  return <BlockComponent content={block.content} />;
});
