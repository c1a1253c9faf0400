export { AuthActions } from './AuthRedux';
export { getAccountId, isLoggedIn } from './AuthSelectors';
export { untilProfileIsHere } from './MyProfileSagas';
export { SessionActions } from './SessionRedux';
export { accountIdSelector } from './SessionSelectors';
export { hasMemberSession, isReaderHeld, isSignedIn } from './SessionUtils';
export { signInFirst, useSignInFirst } from './signInFirst';
export { vxProfileApi } from './VxProfileApi';
export { whileMemberStays } from './whileMemberStays';
