// What a web page needs to talk to the app that shows it. This code runs in the page, so it must
// not import anything of the app.
export { release, retain } from '../rpc/retain';
export { connectToApp } from './connectToApp';
