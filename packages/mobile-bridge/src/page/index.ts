// What a page needs to talk to the app that shows it. It runs in browsers: nothing of the app's may
// be imported here.
export { release, retain } from '../rpc/retain';
export { connectToApp } from './connectToApp';
