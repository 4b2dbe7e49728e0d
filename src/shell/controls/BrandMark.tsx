interface BrandMarkProps {
  className: string;
  /** Keeps the gradient ids of two marks on one page apart. */
  idPrefix: string;
}

/** The check mark from the app icon. */
export function BrandMark({ className, idPrefix }: BrandMarkProps) {
  return (
    <svg
      className={className}
      viewBox="106 128 301 251"
      fill="none"
      strokeLinecap="round"
      strokeWidth="64"
      aria-hidden="true"
    >
      <defs>
        <linearGradient
          id={`${idPrefix}ZvLong`}
          gradientUnits="userSpaceOnUse"
          x1="219"
          y1="346"
          x2="382"
          y2="162"
        >
          <stop stopColor="#3d63dd" />
          <stop offset="1" stopColor="#35c2f1" />
        </linearGradient>
        <linearGradient
          id={`${idPrefix}ZvShort`}
          gradientUnits="userSpaceOnUse"
          x1="144"
          y1="242"
          x2="226"
          y2="346"
        >
          <stop stopColor="#7fe3c0" />
          <stop offset="1" stopColor="#0e9b8f" />
        </linearGradient>
      </defs>
      <path d="M142 264 216 343" stroke={`url(#${idPrefix}ZvShort)`} />
      <path d="M216 343 371 164" stroke={`url(#${idPrefix}ZvLong)`} />
    </svg>
  );
}
