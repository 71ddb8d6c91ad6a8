export { reachableUrl as pictureUrl } from '../http/localHosts';
