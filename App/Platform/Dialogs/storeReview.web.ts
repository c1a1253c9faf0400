import type * as phone from './storeReview';

export const requestStoreReview: typeof phone.requestStoreReview = async () => false;

({ requestStoreReview }) satisfies typeof phone;
