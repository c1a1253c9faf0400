export { ArticleTeasers } from './ArticleTeasers';
export { type BlockContext, BlockContextProvider } from './BlockContext';
export { type Block, parseBlock } from './blockKinds';
export { ContentBlock } from './ContentBlock';
export { FontScaleButton } from './FontScaleButton';
export * from './fontScale';
export { ImageGrid } from './ImageGrid';
export { RichText, type TextToken } from './RichText';
export { VideoBlock } from './VideoBlock';
