export { DetailActionBar } from './DetailActionBar';
export {
  FloatingReactionButton,
  ReactionActions,
  ReactionCountBar,
  type ReactionHost,
  reactionRefOf,
} from './reactions';
