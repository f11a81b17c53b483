export interface PropertyReview {
  id: string;
  authorName: string;
  /** 1 to 5. */
  rating: number;
  text: string;
  createdAt: string;
  isOwn: boolean;
  isLiked: boolean;
  likeCount: number;
  isFlagged: boolean;
  flagCount: number;
}

export interface ReviewPage {
  reviews: PropertyReview[];
  total?: number;
  /** Absent before the first review. */
  averageRating?: number;
}

export interface ReviewPageKey {
  propertyUuid: string;
  /** From 0. */
  page: number;
  size: number;
}

/** A review, and the cached page that shows it. */
export interface ReviewTarget extends ReviewPageKey {
  reviewUuid: string;
}

export interface OwnReview {
  reviewId?: string;
  suggestions: string[];
}
