export { BaseTag, type BaseTagProps, type BaseTagStyle, Tag, type TagProps } from './Tag';
