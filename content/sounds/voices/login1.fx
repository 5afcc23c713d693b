# Welcome back!
loudness -16
room .08
say professor nya pitch=1.05
say professor nya at=.24 pitch=1.18
say professor nyaa at=.5 pitch=1.3
