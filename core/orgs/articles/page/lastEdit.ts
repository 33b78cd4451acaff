import type { ArticleEntity } from '../../../tables/articles';
import { getDayDate } from '../../../ui/dates';

/** Who touched an article last, and when. What its editor lacks comes from its creator. */
export function getLastEdit(article: ArticleEntity) {
  const { creator, editor, creation_timestamp: created, lastupdate_timestamp: updated } = article;
  return {
    author: editor?.fullname || creator?.fullname || '',
    avatar: editor?.profile?.avatar || creator?.avatar || '',
    login: editor?.login || creator?.login || '',
    date: created ? getDayDate(updated || created) : undefined,
  };
}
