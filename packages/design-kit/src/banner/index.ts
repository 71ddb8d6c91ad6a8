export { Banner, type BannerProps } from './Banner';
export { type BannerStyle, type BannerType, getBannerIcon, useBannerStyle } from './bannerStyle';
export { BannerAction, BannerActions, BannerContainer, BannerContent } from './parts';
