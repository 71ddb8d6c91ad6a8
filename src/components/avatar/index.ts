export { Avatar, type AvatarProps } from './Avatar';
export { formatInitials } from './formatInitials';
