export { Avatar, type AvatarProps } from './Avatar';
export { useSizeInPixelsFromAvatarSize } from './avatarLook';
