export { Banner, type BannerAction, type BannerProps } from './Banner';
export { type BannerStyle, type BannerType, getBannerIcon, useBannerStyle } from './bannerStyle';
