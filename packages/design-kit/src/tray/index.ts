export * from './constants';
export * from './OverlayTray';
export {
  OverlayTrayGrabber,
  OverlayTrayHeader,
  type OverlayTrayHeaderProps,
} from './OverlayTrayHeader';
export * from './OverlayTrayLists';
