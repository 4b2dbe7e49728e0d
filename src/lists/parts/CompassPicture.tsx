/** The explorer's compass icon. Decorative unless it has a title. */
export function CompassPicture({ title, className }: { title?: string; className?: string }) {
  return (
    <svg
      viewBox="0 0 72 72"
      className={className}
      role={title && "img"}
      aria-label={title}
      aria-hidden={!title}
    >
      <circle cx="36" cy="36" r="32" fill="#c98a1b" />
      <path d="M36 68a32 32 0 0 0 0-64 32 32 0 0 1 0 64" fill="#ad7212" />
      <circle cx="36" cy="36" r="26" fill="#ffd257" />
      <path
        d="M36 13v5M36 54v5M13 36h5M54 36h5"
        stroke="#8a5a0d"
        strokeWidth="3"
        strokeLinecap="round"
      />
      <path d="M51 21 40.5 40.5l-9-9z" fill="#e2453c" />
      <path d="m21 51 10.5-19.5 9 9z" fill="#fff" />
    </svg>
  );
}
